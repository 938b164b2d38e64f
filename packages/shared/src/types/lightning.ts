import type { ELnPaymentStatusEnum } from '@shared/enums/lightningPaymentStatus'
import type { DecodedInvoice } from '@shared/lightning/decodeInvoice'

export type LightningConfig = {
  /** In satoshis. */
  maxSendAmount: number
}

/** An invoice as the Lightning service keeps it. */
export type LightningInvoiceRecord = {
  payment_request: string
  payment_hash: string
  is_paid: boolean
  payment_preimage?: string
}

/** What an account signs to prove itself to the Lightning service. Fields that the app doesn't know are signed, too. */
export type LightningSignTemplate = {
  type: 'register' | 'auth' | 'transfer'
  nonce: number
  randomSeed: number
  [field: string]: unknown
}

export type LightningPaymentStatus = { status: ELnPaymentStatusEnum; data?: { message?: string } }

/** A payment over Lightning. Amounts are in satoshis, times in Unix seconds. */
export type LightningEncodedTx = {
  invoice: string
  paymentHash: string
  amount: string
  lightningAddress?: string
  /** Where the invoice was ordered. */
  payService?: string
  expired: string
  created: string
  description?: string
  fee: number
  isExceedTransferLimit: boolean
  config: LightningConfig
  /** What the recipient wants to be shown once it is paid. */
  successAction?: unknown
  decodedInvoice: DecodedInvoice
}
