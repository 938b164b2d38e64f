/** Between the parts of an earn product's key. None of them has it. */
export const EARN_VAULT_KEY_SEPARATOR = '|'
