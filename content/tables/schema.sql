-- The game's tables. Text columns named "name", "desc..." and "cond" contain keys of texts, and those named "icon..." names of sprites,
-- unless a comment says otherwise. The build rejects rows that break a rule given here, and reports their file and line.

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

-- units: pids of the members, at least two; cond: number of owned members that earns the prize
CREATE TABLE CarCollections (
    group_id INTEGER PRIMARY KEY, units TEXT NOT NULL CHECK (units GLOB '*[0-9],[0-9]*'), cond INTEGER NOT NULL CHECK (cond > 0),
    name TEXT NOT NULL, desc TEXT NOT NULL
) STRICT;

CREATE TABLE PetCollections (
    group_id INTEGER PRIMARY KEY, units TEXT NOT NULL CHECK (units GLOB '*[0-9],[0-9]*'), cond INTEGER NOT NULL CHECK (cond > 0),
    name TEXT NOT NULL, desc TEXT NOT NULL
) STRICT;

-- level: number of members that the player owns; show1, show2: 1 if the first or second bonus is active at this level, 0 if still locked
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

-- desc: number of the building kit for the chapter's world; empty = the chapter's id
CREATE TABLE Chapters (id INTEGER PRIMARY KEY, name TEXT NOT NULL, desc TEXT NOT NULL CHECK (desc NOT GLOB '*[^0-9]*')) STRICT;

-- mode: 11 = run, 12 = boss; icon: number of a picture, which no screen shows; clear_rt: type of the reward for the first clear, 0 = none
CREATE TABLE Stages (
    id INTEGER PRIMARY KEY, chapter_no INTEGER NOT NULL REFERENCES Chapters, stage_no INTEGER NOT NULL,
    mode INTEGER NOT NULL CHECK (mode IN (0, 11, 12)), icon INTEGER NOT NULL, clear_rt INTEGER NOT NULL REFERENCES RewardTypes,
    desc TEXT NOT NULL, desc_mission TEXT NOT NULL,
    UNIQUE (chapter_no, stage_no)
) STRICT;

-- ut: what unlocks the chapter, 1 = stars; up: how many of them
CREATE TABLE CrazyChapters (id INTEGER PRIMARY KEY, name TEXT NOT NULL, ut INTEGER NOT NULL, up INTEGER NOT NULL) STRICT;

-- qc_aos: id of the achievement on the games service; empty = none
CREATE TABLE Quests (
    id INTEGER PRIMARY KEY, quest_type INTEGER NOT NULL, order_key INTEGER NOT NULL, name TEXT NOT NULL,
    reward_type INTEGER NOT NULL REFERENCES RewardTypes, reward_param INTEGER NOT NULL, reward_amount INTEGER NOT NULL,
    qc_aos TEXT NOT NULL
) STRICT;

CREATE TABLE RaceLeagues (id INTEGER PRIMARY KEY, name TEXT NOT NULL, icon TEXT NOT NULL) STRICT;

-- Best places first. The arguments of the name say which places a row is for: "|1", "|4~10", or "|10|30" for the best 10 to 30 percent.
CREATE TABLE RaceRewards (
    id INTEGER PRIMARY KEY, name TEXT NOT NULL,
    reward_type INTEGER NOT NULL REFERENCES RewardTypes, reward_param INTEGER NOT NULL, reward_amount INTEGER NOT NULL
) STRICT;

CREATE TABLE RewardTypes (id INTEGER PRIMARY KEY, name TEXT NOT NULL, desc TEXT NOT NULL, icon TEXT NOT NULL) STRICT;
CREATE TABLE EventTypes (id INTEGER PRIMARY KEY, name TEXT NOT NULL, cond TEXT NOT NULL) STRICT;
