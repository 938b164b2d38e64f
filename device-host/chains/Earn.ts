import type BigNumber from 'bignumber.js'
import type { EApproveType } from '@shared/enums/earn'
import type { EEarnProviderEnum } from '@shared/enums/earnProvider'
import type { TokenRecord } from '@shared/types/serverToken'

/** A token that a provider takes and gives more back of. Tokens go by contract, the empty one is the chain's coin. */
export type EarnProduct = {
  provider: EEarnProviderEnum
  token: string
  /** The provider's contract, where it has several. */
  vault?: string
}

/** What is the same for everybody. Amounts are in tokens, rates in percent a year. */
export type EarnTerms = {
  /** What all together have there. */
  total: BigNumber
  rate: BigNumber
  /** Another token on top, for all together: in a year. */
  extra?: { token: string; amount: BigNumber }
  /** Seconds from asking for the money to having it. */
  wait: number
  /** More can't be taken back now: others have borrowed it. Missing where nothing is lent out. */
  free?: BigNumber
}

export type EarnPosition = {
  /** With what it has earned, unless that is claimed by itself. */
  amount: BigNumber
  /** In the deposited token, since the first deposit. */
  earned: BigNumber
  earnedInDay: BigNumber
  /** Of the deposited token, earned but not paid yet. */
  unpaid?: BigNumber
  /** What can be claimed. */
  rewards: { token: string; amount: BigNumber }[]
  /** It was asked back, and can be had from then on. In seconds, by the chain's clock, whose present is `now`. */
  return?: { from: number; now: number }
}

export type EarnMove = {
  txId: string
  kind: 'deposit' | 'askBack' | 'withdrawal' | 'claim'
  token: string
  amount: BigNumber
  /** In seconds. */
  time: number
}

/** What has to be allowed first. */
export type EarnLeave = {
  type: EApproveType
  /** Who takes it. */
  spender: string
  /** What is taken: the deposited token, or the receipt for it. */
  token: string
}

export type EarnSignature = {
  /** For the wallet to sign: typed data in JSON. */
  message: string
  /** In seconds. */
  deadline: number
}

export type EarnCall = { to: string; data: string; value: string }

export type EarnAction = 'deposit' | 'withdrawal'

type Asked = { product: EarnProduct; owner: string }

/** In tokens. `all` is all that is there when it gets into a block. */
export type EarnAmount = string | 'all'

/** Why something isn't built: the chain would refuse it, too. */
export type EarnRefusal =
  | { reason: 'notAllowed' | 'signature' | 'tooMuch' | 'nothing' | 'whole' }
  /** In seconds. */
  | { reason: 'tooEarly'; left: number }
  | { reason: 'lentOut'; free: BigNumber }

export class EarnRefused extends Error {
  override readonly name = 'EarnRefused'
  readonly refusal: EarnRefusal

  constructor(refusal: EarnRefusal) {
    super(refusal.reason)
    this.refusal = refusal
  }
}

export type EarnProvider = {
  products: readonly EarnProduct[]
  readTerms: (product: EarnProduct) => Promise<EarnTerms>
  /** The oldest first; time in seconds, rate in percent a year. */
  readRates: (product: EarnProduct) => Promise<{ time: number; rate: BigNumber }[]>
  readPosition: (asked: Asked) => Promise<EarnPosition>
  /** The newest first. */
  listMoves: (asked: Asked) => Promise<EarnMove[]>
  /** Missing where it takes none. */
  findLeave: (params: { product: EarnProduct; action: EarnAction }) => EarnLeave | undefined
  /** What is signed in place of an approval. */
  describeLeave: (params: Asked & { action: EarnAction; amount: EarnAmount }) => Promise<EarnSignature>
  /** They refuse what the chain would refuse, and say why. */
  buildDeposit: (params: Asked & { amount: string; signature?: string }) => Promise<EarnCall>
  /** Where one has to wait, it asks for the money first, and fetches it the next time. */
  buildWithdrawal: (params: Asked & { amount: EarnAmount; signature?: string }) => Promise<EarnCall>
  /** All of it. */
  buildClaim: (params: Asked & { token: string }) => Promise<EarnCall>
}

/** What one can earn with on a chain. */
export type Earn = EarnProvider & {
  /** What is deposited, given as a receipt or earned. */
  tokens: readonly TokenRecord[]
}
