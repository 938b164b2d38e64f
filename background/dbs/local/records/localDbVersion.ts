/**
 * The name and version with which openLocalDatabase opens the database.
 */
export const LOCAL_DB_NAME = 'KelvraV5'
export const LOCAL_DB_VERSION = 13
