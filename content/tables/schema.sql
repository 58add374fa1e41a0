-- The tables of the game's rules and names. Columns named "name", "desc..." and "cond" hold keys of the text table;
-- icons are sprites. STRICT and the checks make a wrong row a mistake of the build, told with its line.

CREATE TABLE Cars (
    pid INTEGER PRIMARY KEY, mid INTEGER NOT NULL, order_key INTEGER NOT NULL, group_id INTEGER NOT NULL,
    grade INTEGER NOT NULL CHECK (grade BETWEEN 1 AND 5), is_reward INTEGER NOT NULL CHECK (is_reward IN (0, 1)),
    name TEXT NOT NULL, desc_long TEXT NOT NULL, desc_short TEXT NOT NULL, desc_get TEXT NOT NULL,
    ab_icon TEXT NOT NULL
) STRICT;

CREATE TABLE Pets (
    pid INTEGER PRIMARY KEY, mid INTEGER NOT NULL, order_key INTEGER NOT NULL, group_id INTEGER NOT NULL,
    grade INTEGER NOT NULL CHECK (grade BETWEEN 1 AND 5), is_reward INTEGER NOT NULL CHECK (is_reward IN (0, 1)),
    name TEXT NOT NULL, desc_long TEXT NOT NULL, desc_short TEXT NOT NULL, desc_get TEXT NOT NULL
) STRICT;

-- units: ids of the members, at least two; cond: how many of them complete the collection
CREATE TABLE CarCollections (
    group_id INTEGER PRIMARY KEY, units TEXT NOT NULL CHECK (units GLOB '*[0-9],[0-9]*'), cond INTEGER NOT NULL CHECK (cond > 0),
    name TEXT NOT NULL, desc TEXT NOT NULL
) STRICT;

CREATE TABLE PetCollections (
    group_id INTEGER PRIMARY KEY, units TEXT NOT NULL CHECK (units GLOB '*[0-9],[0-9]*'), cond INTEGER NOT NULL CHECK (cond > 0),
    name TEXT NOT NULL, desc TEXT NOT NULL
) STRICT;

-- level: so many members are owned; show1, show2: whether the skill, and the bonus, are there yet
CREATE TABLE CarCollectionSkills (
    group_id INTEGER NOT NULL REFERENCES CarCollections, level INTEGER NOT NULL CHECK (level BETWEEN 1 AND 99),
    icon1 TEXT NOT NULL, desc1 TEXT NOT NULL, show1 INTEGER NOT NULL CHECK (show1 IN (0, 1)),
    icon2 TEXT NOT NULL, desc2 TEXT NOT NULL, show2 INTEGER NOT NULL CHECK (show2 IN (0, 1)),
    PRIMARY KEY (group_id, level)
) STRICT;

CREATE TABLE PetCollectionSkills (
    group_id INTEGER NOT NULL REFERENCES PetCollections, level INTEGER NOT NULL CHECK (level BETWEEN 1 AND 99),
    icon1 TEXT NOT NULL, desc1 TEXT NOT NULL, show1 INTEGER NOT NULL CHECK (show1 IN (0, 1)),
    icon2 TEXT NOT NULL, desc2 TEXT NOT NULL, show2 INTEGER NOT NULL CHECK (show2 IN (0, 1)),
    PRIMARY KEY (group_id, level)
) STRICT;

CREATE TABLE CarCards (pid INTEGER PRIMARY KEY REFERENCES Cars) STRICT;
CREATE TABLE PetCards (pid INTEGER PRIMARY KEY REFERENCES Pets) STRICT;

-- desc: number of the kit that the chapter's world is built from; empty: the chapter's own id
CREATE TABLE Chapters (id INTEGER PRIMARY KEY, name TEXT NOT NULL, desc TEXT NOT NULL CHECK (desc NOT GLOB '*[^0-9]*')) STRICT;

-- mode: 11 a run, 12 a boss; clear_rt: reward type of the first clear, 0 for none
CREATE TABLE Stages (
    id INTEGER PRIMARY KEY, chapter_no INTEGER NOT NULL REFERENCES Chapters, stage_no INTEGER NOT NULL,
    mode INTEGER NOT NULL CHECK (mode IN (0, 11, 12)), icon INTEGER NOT NULL, clear_rt INTEGER NOT NULL REFERENCES RewardTypes,
    desc TEXT NOT NULL, desc_mission TEXT NOT NULL,
    UNIQUE (chapter_no, stage_no)
) STRICT;

-- ut, up: what unlocks the chapter, and the number that goes with it
CREATE TABLE CrazyChapters (id INTEGER PRIMARY KEY, name TEXT NOT NULL, ut INTEGER NOT NULL, up INTEGER NOT NULL) STRICT;

-- qc_aos: achievement of the games service, or empty
CREATE TABLE Quests (
    id INTEGER PRIMARY KEY, quest_type INTEGER NOT NULL, order_key INTEGER NOT NULL, name TEXT NOT NULL,
    reward_type INTEGER NOT NULL REFERENCES RewardTypes, reward_param INTEGER NOT NULL, reward_amount INTEGER NOT NULL,
    qc_aos TEXT NOT NULL
) STRICT;

CREATE TABLE RaceLeagues (id INTEGER PRIMARY KEY, name TEXT NOT NULL, icon TEXT NOT NULL) STRICT;

-- The best place first. The name's arguments tell the places: "|1", "|4~10", or, of all players, "|11|30" percent.
CREATE TABLE RaceRewards (
    id INTEGER PRIMARY KEY, name TEXT NOT NULL,
    reward_type INTEGER NOT NULL REFERENCES RewardTypes, reward_param INTEGER NOT NULL, reward_amount INTEGER NOT NULL
) STRICT;

CREATE TABLE RewardTypes (id INTEGER PRIMARY KEY, name TEXT NOT NULL, desc TEXT NOT NULL, icon TEXT NOT NULL) STRICT;
CREATE TABLE EventTypes (id INTEGER PRIMARY KEY, name TEXT NOT NULL, cond TEXT NOT NULL) STRICT;
