// The layout of everything encrypted under a password: salt, IV, ciphertext. Never change a value: what was
// written before could not be read any more.

export const PBKDF2_SALT_LENGTH = 32
export const PBKDF2_NUM_OF_ITERATIONS = 600_000
export const PBKDF2_KEY_LENGTH = 32
export const AES256_IV_LENGTH = 16
export const ENCRYPTED_DATA_OFFSET = PBKDF2_SALT_LENGTH + AES256_IV_LENGTH
