/** Whatever the recipient has: these open his account, too. */
export const APTOS_TRANSFER_FUNC = '0x1::aptos_account::transfer_coins'
export const APTOS_NATIVE_TRANSFER_FUNC = '0x1::aptos_account::transfer'
export const APTOS_NATIVE_TRANSFER_FUNC_LEGACY = '0x1::coin::transfer'
/** Of tokens that are objects, and no types of coin. */
export const FUNGIBLE_TRANSFER_FUNC = '0x1::primary_fungible_store::transfer'
export const FUNGIBLE_METADATA_TYPE = '0x1::fungible_asset::Metadata'
export const COIN_REGISTER_FUNC = '0x1::managed_coin::register'
export const CREATE_TOKEN_FUNC = '0x3::token::create_token_script'
export const CREATE_COLLECTION_FUNC = '0x3::token::create_collection_script'
