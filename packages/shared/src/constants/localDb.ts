/** The id of the database's one context record. */
export const DB_MAIN_CONTEXT_ID = 'mainContext'

/**
 * A password is right when it decrypts the context's verify field to this text.
 * Never change it: no stored password would be right any more.
 */
export const DEFAULT_VERIFY_STRING = 'kelvra'
