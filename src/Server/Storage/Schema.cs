namespace Server;

/// <summary>The tables. A change is a new step at the end: players' files have run the earlier ones.</summary>
internal static class Schema
{
    // Times are Unix seconds. AUTOINCREMENT stands where the game names rows by id, so that a stale id never meets a new row.
    public static readonly string[] Steps =
    [
        """
        CREATE TABLE accounts (
            id INTEGER PRIMARY KEY, uuid_hash TEXT NOT NULL UNIQUE, visible_nuid INT NOT NULL UNIQUE, name TEXT, msg TEXT, last_login INT
        ) STRICT;
        CREATE TABLE handshakes (native_token TEXT PRIMARY KEY, expires_at INT, uuid_hash TEXT, session_id TEXT UNIQUE, key TEXT) STRICT;
        CREATE TABLE tokens (id INTEGER PRIMARY KEY, nuid INT REFERENCES accounts, hash TEXT NOT NULL UNIQUE, key TEXT NOT NULL) STRICT;
        CREATE INDEX tokens_of_account ON tokens (nuid);
        CREATE TABLE answers (nuid INT REFERENCES accounts, request TEXT, expires_at INT, reply BLOB, PRIMARY KEY (nuid, request)) STRICT;
        CREATE INDEX answers_by_age ON answers (expires_at);

        CREATE TABLE players (
            id INTEGER PRIMARY KEY, nuid INT UNIQUE REFERENCES accounts, nickname TEXT, experience INT, ap INT, ap_full_at INT,
            coins INT, follow_points INT, paid_jewels INT, free_jewels INT,
            partner INT, fav_main_badge INT, fav_sub_badge INT, wardrobe INT, first_draw TEXT, login_day INT, login_count INT,
            birth_month TEXT, purchases INT, dye_free_at INT, dye_day INT, dye_changes INT,
            CHECK (min(ap, coins, follow_points, paid_jewels, free_jewels) >= 0)
        ) STRICT;
        CREATE TABLE ledger (nuid INT REFERENCES accounts, currency TEXT, amount INT, reason TEXT, created_at INT) STRICT;
        CREATE TABLE payments (
            id INTEGER PRIMARY KEY AUTOINCREMENT, nuid INT REFERENCES accounts, product_id TEXT, yen INT, month TEXT, receipt TEXT UNIQUE
        ) STRICT;
        CREATE INDEX payments_of_player ON payments (nuid);

        CREATE TABLE characters (
            id INTEGER PRIMARY KEY AUTOINCREMENT, nuid INT REFERENCES accounts, character_id INT, love_exp INT, love_level INT,
            costume1 INT, costume2 INT, costume3 INT, costume4 INT, costume5 INT, costume6 INT, costume7 INT, costume8 INT, costume9 INT,
            UNIQUE (nuid, character_id)
        ) STRICT;
        CREATE TABLE badges (
            id INTEGER PRIMARY KEY, nuid INT REFERENCES accounts, item_id INT, level INT, convergence INT, is_lock INT,
            created_at INT, updated_at INT, UNIQUE (nuid, item_id)
        ) STRICT;
        CREATE TABLE costumes (
            id INTEGER PRIMARY KEY AUTOINCREMENT, nuid INT REFERENCES accounts, item_id INT, created_at TEXT,
            tex_1 INT, color_1 INT, tex_2 INT, color_2 INT, tex_3 INT, color_3 INT,
            tex_4 INT, color_4 INT, tex_5 INT, color_5 INT, tex_6 INT, color_6 INT
        ) STRICT;
        CREATE INDEX costumes_of_player ON costumes (nuid);
        CREATE TABLE crests (
            id INTEGER PRIMARY KEY, nuid INT REFERENCES accounts, emblem_id INT, experience INT, level INT, UNIQUE (nuid, emblem_id)
        ) STRICT;
        CREATE TABLE goods (
            id INTEGER PRIMARY KEY, nuid INT REFERENCES accounts, category INT, item_id INT, amount INT CHECK (amount > 0), created_at INT,
            UNIQUE (nuid, category, item_id)
        ) STRICT;
        CREATE TABLE presents (
            id INTEGER PRIMARY KEY AUTOINCREMENT, nuid INT REFERENCES accounts, category INT, item_id INT, amount INT CHECK (amount > 0),
            msg TEXT, created_at INT, received_at INT
        ) STRICT;
        CREATE INDEX presents_of_player ON presents (nuid);

        CREATE TABLE quests (
            id INTEGER PRIMARY KEY, nuid INT REFERENCES accounts, quest_id INT, quest_end INT, count INT, UNIQUE (nuid, quest_id)
        ) STRICT;
        CREATE TABLE runs (id INTEGER PRIMARY KEY, nuid INT UNIQUE REFERENCES accounts, json BLOB) STRICT;
        CREATE TABLE orders (
            id INTEGER PRIMARY KEY, nuid INT REFERENCES accounts, order_id INT, period INT, count INT, received INT, UNIQUE (nuid, order_id)
        ) STRICT;
        CREATE TABLE trades (
            id INTEGER PRIMARY KEY, nuid INT REFERENCES accounts, shop_content_id INT, amount INT, UNIQUE (nuid, shop_content_id)
        ) STRICT;
        CREATE TABLE dye_shop (
            id INTEGER PRIMARY KEY, nuid INT REFERENCES accounts, content_id INT, bought INT, UNIQUE (nuid, content_id)
        ) STRICT;
        CREATE TABLE follows (id INTEGER PRIMARY KEY, nuid INT REFERENCES accounts, follow_nuid INT, UNIQUE (nuid, follow_nuid)) STRICT;
        """,
        // Which days and weeks have paid; order 0 is the login bonus.
        """
        CREATE TABLE paid_periods (
            nuid INT REFERENCES accounts, order_id INT, period INT, PRIMARY KEY (nuid, order_id, period)
        ) STRICT, WITHOUT ROWID;
        INSERT INTO paid_periods SELECT nuid, 0, login_day FROM players UNION SELECT nuid, order_id, period FROM orders WHERE received = 1;
        ALTER TABLE players DROP COLUMN login_day;
        """,
        // Some quests learned to give clothes. Whoever had cleared them before finds theirs in the present box.
        """
        WITH stages (quest_id, friend) AS (VALUES
            (3, 5), (6, 6), (9, 7), (12, 8), (15, 9), (18, 10), (21, 11), (24, 12), (27, 13), (30, 14), (33, 15), (36, 16),
            (37, 2), (38, 3), (39, 1), (42, 4)
        ), gifts (quest_id, category, item_id) AS (
            SELECT quest_id, 5, 300 + friend FROM stages WHERE quest_id >= 37 UNION ALL SELECT quest_id, 2, 55 + friend FROM stages
        )
        INSERT INTO presents (nuid, category, item_id, amount, msg, created_at, received_at)
        SELECT nuid, category, item_id, 1, '朝月の衣装部屋から。前に終えた物語のぶんも、とっておきました。', unixepoch(), 0
        FROM quests JOIN gifts USING (quest_id) WHERE quest_end & 1;
        """,
        // Answers are kept by their number, whatever the clock says.
        """
        DROP TABLE answers;
        CREATE TABLE answers (
            id INTEGER PRIMARY KEY, nuid INT REFERENCES accounts, request TEXT, reply BLOB, UNIQUE (nuid, request)
        ) STRICT;
        """,
        // The wardrobe now begins with 20 places more, and the badges that no draw gives arrive protected.
        """
        UPDATE players SET wardrobe = wardrobe + 20;
        UPDATE badges SET is_lock = 1 WHERE item_id BETWEEN 59 AND 64;
        """,
    ];
}
