/*
 * Shared types for Bitcoin fee rates, and the texts that name them.
 */
import { ETranslations } from '@shared/locale/ETranslations'

export type BtcFeeRate = { feeType: string; value: string }
export type EstimateFeeUTXO = readonly { feeRate: string }[]

/**
 * An unknown fee type gives undefined, which callers have to handle.
 */
export const feeTypeTexts: Record<string, ETranslations | undefined> = {
  slow: ETranslations.transaction_slow,
  normal: ETranslations.transaction_normal,
  fast: ETranslations.transaction_fast,
  custom: ETranslations.transaction_custom,
}
