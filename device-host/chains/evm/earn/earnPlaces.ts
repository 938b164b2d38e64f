/** Where the contracts lie in which one earns, on every chain and after every start: see `earnContracts`. */
export const earnPlaces = {
  libraries: {
    BorrowLogic: '0x555ed3ec53f0cca7f0bd9d7fb8ed41510eb4df8a',
    BridgeLogic: '0xfd4875a3b012d83e1a3d8f2e09ce0f398bec19a6',
    ConfiguratorLogic: '0x7d58bdf39ed43f0fe38e6b7e90ff8cb382b6fe70',
    EModeLogic: '0xfa8dba3632632d1135224c88e8fe463e1eb22b20',
    FlashLoanLogic: '0xdf7cee744c993f6a3aa770ac9fefa0c657ad6fbb',
    LiquidationLogic: '0x446ece6ca34b6a27115f1d55242c1f30ef9fab6a',
    PoolLogic: '0x9aa568005f4682b68b39081d765ca11c86ceaa62',
    SupplyLogic: '0xfc70db67b5574549bd6e3c6d6b84633eb8dacdac',
  },
  directory: '0xfe03a8c96acf598f98ed15ab0f4482b271b30d5a',
  rights: '0x41cbee8bb5954cabbbf404530d2f95f6ce0526fa',
  oracle: '0x032db3aabf14a551f3f05fcc61ef7e116a95a6c8',
  prices: {
    dollar: '0x79a42a6e70efa77f5c0045c9b1d675ab9bbfaf3c',
    euro: '0xa7c9d6a8a0fa30bddfd74d0070bf98ee280947a6',
    coin: '0x43e3956ebda3ceda452657525a059ae5542581f2',
    gold: '0x028a40eaa37ddac60ae22753ca584facd28c89e2',
  },
  rates: {
    dollar: '0xf52bef38adb58f4c0696f5c9a26162283ab2f04f',
    euro: '0xa9837c1268fb3462449be0fc89bc16a59945e710',
    coin: '0xa37719cfe44576635d0c2a32c19c9563115b8f7c',
  },
  poolCode: '0x93dceca35cf8b9082bd3a9aea9002571cea831eb',
  configuratorCode: '0x8d466309acce2cb3515560bfb67ed8737ff0d624',
  receiptCode: '0x5db71cadb4873a8f54f5b320c6722caa77dd9b29',
  stableDebtCode: '0x1bfdc03df04a68180228b592216c3807a91c44f0',
  debtCode: '0x0d963ed23b64288ac12b951d4953361f94b089b9',
  /** What is lent lies here, or is owed to it. */
  pool: '0xa4ff75ed921426f864ba30c30193e50ada8b16ef',
  configurator: '0xf3f195b6254e3cc915a486457a4bea19d4c746cc',
  /** For who lends the chain's coin: the pool takes tokens only. */
  coinGateway: '0x0bb13e66ae99ad2a702b092c2352f38f78b141a4',
  /** Who lends has as many of these as the pool owes. */
  receipts: {
    dollar: '0x1829dfe20a8ce1f1c6ce1dd075e814da0acf092c',
    euro: '0x9723aa5507dfd127a947f28f09fae62ecbe51827',
    coin: '0x7164fa064301c6733871ab0b3cfd35cd30ede7fb',
  },
  rewardRights: '0x303a85cad32d2d42cfa1b729ad3ce0eb3c21ce2c',
  rewards: '0x4e09e2844fa3ccd7bb06bf60d12b90a8fe26d0d9',
  rewardPayer: '0xd29884fdc0b003f2886f11bb0aa5624dd5c0711f',
  /** Holds what is staked. */
  staking: '0xefd720104cb7fac42854518ff128dfca7bb39ff3',
}
