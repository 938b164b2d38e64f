/** What a scanned text turned out to be. */
export enum EQRCodeHandlerType {
  /**
   * Like `URL`, `DEEPLINK` and `TOKEN_URI`, this result has no counterpart in
   * `EQRCodeHandlerNames`, so a scan can't be told by name to look for it.
   */
  UNKNOWN = 'UNKNOWN',
  BITCOIN = 'BITCOIN',
  ETHEREUM = 'ETHEREUM',
  SOLANA = 'SOLANA',
  SUI = 'SUI',
  LIGHTNING_NETWORK = 'LIGHTNING_NETWORK',
  URL = 'URL',
  WALLET_CONNECT = 'WALLET_CONNECT',
  MIGRATE = 'MIGRATE',
  ANIMATION_CODE = 'ANIMATION_CODE',
  DEEPLINK = 'DEEPLINK',
  URL_ACCOUNT = 'URL_ACCOUNT',
  MARKET_DETAIL = 'MARKET_DETAIL',
  SEND_PROTECTION = 'SEND_PROTECTION',
  UPDATE_PREVIEW = 'UPDATE_PREVIEW',
  REWARD_CENTER = 'REWARD_CENTER',
  VUDAD_TRANSFER = 'VUDAD_TRANSFER',
  /** Nothing gives it yet. */
  TOKEN_URI = 'TOKEN_URI',
}

/** What a scan can look for. */
export enum EQRCodeHandlerNames {
  /**
   * These values never equal those of `EQRCodeHandlerType`, which are upper case: `walletconnect`
   * stands beside `WALLET_CONNECT`, `animation` beside `ANIMATION_CODE`. Going from one to the
   * other takes a mapping, not a comparison.
   */
  bitcoin = 'bitcoin',
  ethereum = 'ethereum',
  solana = 'solana',
  walletconnect = 'walletconnect',
  lightningNetwork = 'lightningNetwork',
  migrate = 'migrate',
  animation = 'animation',
  urlAccount = 'urlAccount',
  marketDetail = 'marketDetail',
  rewardCenter = 'rewardCenter',
  sendProtection = 'sendProtection',
  updatePreview = 'updatePreview',
  vudadTransfer = 'vudadTransfer',
  sui = 'sui',
}
