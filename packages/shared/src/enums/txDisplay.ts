// What a confirmation screen shows of a transaction. The wallet server's own displays carry the same values.

export enum EParseTxComponentType {
  Default = 'default',
  Network = 'network',
  Address = 'address',
  NFT = 'nft',
  Amount = 'amount',
  Token = 'token',
  Assets = 'assets',
  Approve = 'tokenApproval',
  Divider = 'divider',
  /** One asset that a transaction decoded by the app moves. */
  InternalAssets = 'internalAssets',
  DateTime = 'datetime',
  Simulation = 'simulation',
}

export enum EParseTxComponentRole {
  SwapReceiver = 'swapReceiver',
}

export enum EParseMessageType {
  Permit = 'permit',
}

export enum EParseTxDateTimeFormat {
  Duration = 'duration',
}

export enum ETransferDirection {
  In = 'in',
  Out = 'out',
}
