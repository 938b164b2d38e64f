import type { MarketLinkTarget } from '@shared/links/marketLinks'
import type { EQRCodeHandlerType as Type } from '@shared/enums/qrCode'
import type { ParsedUrl } from '@shared/links/parseUrl'
import type { ServerNetwork } from './serverNetwork'

type BitcoinCode = {
  address: string
  amount?: number
  label?: string
  message?: string
  /** Every other parameter. */
  paramList: Record<string, string>
  network: ServerNetwork
}

type EthereumCode = {
  /** The recipient. */
  address: string
  /** The chain's id. */
  id: string
  /** Missing for a chain that the app doesn't know. */
  network?: ServerNetwork
  /** What the code is addressed to: the token's contract, or the recipient of the chain's own coin. */
  tokenAddress: string
  /** Of the chain's own coin, in its smallest unit. */
  value?: string
  /** Of the token, in its smallest unit. */
  uint256?: string
  /** Of either, in whole units. */
  amount?: string
}

/** With every parameter of the code. */
type SolanaCode = {
  address?: string
  recipient?: string
  tokenAddress?: string
  splToken?: string
  amount?: string
  /** Both have to go out with the payment. */
  memo?: string
  reference?: string
  network: ServerNetwork
}

export type AnimatedCode = {
  /** 0 until it is known, and for a message in a single code. */
  partSize: number
  partIndexes: number[]
  /** From 0 to 1. */
  progress: number
  /** The texts of all codes, once they make up the message. */
  parts: string[]
  fullUr?: { type: string; cbor: string }
  /** The message as the text of one code. */
  fullData?: string
}

type Data = {
  [Type.UNKNOWN]: ParsedUrl | string
  [Type.BITCOIN]: BitcoinCode
  [Type.ETHEREUM]: EthereumCode
  [Type.SOLANA]: SolanaCode
  [Type.SUI]: { address: string; tokenAddress?: string; network: ServerNetwork }
  /** `k1` is the address of the service. */
  [Type.LIGHTNING_NETWORK]: { address: string; network: ServerNetwork; tag?: string; k1?: string }
  [Type.URL]: ParsedUrl
  [Type.WALLET_CONNECT]: { version?: string; wcUri: string }
  [Type.MIGRATE]: { address?: string }
  [Type.ANIMATION_CODE]: AnimatedCode
  [Type.DEEPLINK]: ParsedUrl
  [Type.URL_ACCOUNT]: { origin: string; networkId: string; address: string }
  [Type.MARKET_DETAIL]: { origin: string } & MarketLinkTarget
  [Type.SEND_PROTECTION]: object
  [Type.UPDATE_PREVIEW]: object
  [Type.REWARD_CENTER]: object
  [Type.VUDAD_TRANSFER]: { code: string; server?: string }
}

/** What a text was recognised as. */
export type QRCodeMatch = { [Kind in keyof Data]: { type: Kind; data: Data[Kind] } }[keyof Data]

export type QRCodeResult = QRCodeMatch & {
  /** The text that was scanned. */
  raw: string
}
