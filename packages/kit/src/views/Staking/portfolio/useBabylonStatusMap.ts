/*
 * Gives the translated text for each mark of a position.
 */
import { useMemo } from 'react'
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'

/**
 * The keys have to match the tags from getBabylonPortfolioTags.
 */
const texts = {
  active: ETranslations.earn_active,
  withdraw_requested: ETranslations.earn_withdrawal_requested,
  overflow: ETranslations.earn_overflow,
  claimable: ETranslations.earn_claimable,
  claimed: ETranslations.earn_claimed,
  local_pending_activation: ETranslations.earn_pending_activation,
}

/** The words for what a Bitcoin position is marked with. */
export function useBabylonStatusMap(): Partial<Record<string, string>> {
  const { formatMessage } = useIntl()
  // The map stays the same object between renders until formatMessage changes.
  return useMemo(
    () => Object.fromEntries(Object.entries(texts).map(([status, id]) => [status, formatMessage({ id })])),
    [formatMessage],
  )
}
