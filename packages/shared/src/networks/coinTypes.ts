// SLIP-44 coin types as they stand in derivation paths and account ids. Never change one:
// the same recovery phrase would lead to other addresses.

export const COINTYPE_ADA = '1815'
export const COINTYPE_ALGO = '283'
export const COINTYPE_ALPH = '1234'
export const COINTYPE_APTOS = '637'
export const COINTYPE_BCH = '145'
export const COINTYPE_BFC = '728'
export const COINTYPE_BTC = '0'
export const COINTYPE_TBTC = '1'
export const COINTYPE_CFX = '503'
export const COINTYPE_CKB = '309'
export const COINTYPE_COSMOS = '118'
export const COINTYPE_DNX = '29538'
export const COINTYPE_DOGE = '3'
export const COINTYPE_DOT = '354'
export const COINTYPE_ETH = '60'
export const COINTYPE_FIL = '461'
export const COINTYPE_KASPA = '111111'
export const COINTYPE_LTC = '2'
export const COINTYPE_NEAR = '397'
export const COINTYPE_NEO = '888'
export const COINTYPE_NEURAI = '1900'
export const COINTYPE_NEXA = '29223'
export const COINTYPE_NOSTR = '1237'
export const COINTYPE_SCDO = '541'
export const COINTYPE_SOL = '501'
export const COINTYPE_STC = '101010'
export const COINTYPE_SUI = '784'
export const COINTYPE_TON = '607'
export const COINTYPE_TRON = '195'
export const COINTYPE_XMR = '128'
export const COINTYPE_XRP = '144'

// Lightning has no registered coin type. These are the invoice prefixes "LNBC" and "LNTB" read as
// numbers; its keys come from the Bitcoin path of the same index.
export const COINTYPE_LIGHTNING = '1280197187'
export const COINTYPE_LIGHTNING_TESTNET = '1280201794'

// Pseudo chains derive nothing; their type only tells their accounts from others.
export const COINTYPE_ALLNETWORKS = 'zodoradaz'
export const COINTYPE_AGGREGATE = 'aggregate'
