export enum EOperation {
  subscribe = 'subscribe',
  unsubscribe = 'unsubscribe',
}

export enum EChannel {
  /** Trades of a token. */
  tokenTxs = 'tokenTxs',
  /** Its candles. */
  ohlcv = 'ohlcv',
}

export enum EMessageType {
  PRICE_DATA = 'PRICE_DATA',
  TXS_DATA = 'TXS_DATA',
}
