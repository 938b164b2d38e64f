// Coins of chains whose native coin has an address like any token.

export const APTOS_NATIVE_COIN = '0x1::aptos_coin::AptosCoin'
export const BFC_TYPE_ARG = '0x2::bfc::BFC'
export const SUI_TYPE_ARG = '0x2::sui::SUI'
/** GAS pays the fees. */
export const NEO_GAS_TOKEN_ADDRESS = '0xd2a4cff31913016155e38e474a2c06d08be276cf'
