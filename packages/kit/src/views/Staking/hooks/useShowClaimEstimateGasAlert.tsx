/*
 * Shows a warning that sets a claim's fee against its reward in the user's currency, and lets the
 * user go on or back out. It doesn't compare the two amounts itself; the caller decides when to
 * ask. Confirming runs `onConfirm`, and closing without confirming runs `onCancel` if there is
 * one.
 */
import { useCallback } from 'react'
import { useIntl } from 'react-intl'
import { useInPageDialog } from '@components/index'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import { ETranslations } from '@shared/locale/ETranslations'
import { formatValue } from '@shared/numbers/formatValue'

/** Asks before a claim that costs more than it brings. */
export function useShowClaimEstimateGasAlert() {
  const { formatMessage } = useIntl()
  const dialog = useInPageDialog()
  const currency = useCurrencySymbol()
  return useCallback(
    ({
      claimTokenFiatValue,
      estFiatValue,
      onConfirm,
      onCancel,
    }: {
      claimTokenFiatValue: string
      estFiatValue: string
      onConfirm: () => unknown
      onCancel?: () => unknown
    }) => {
      // With a `leading` of '<' and a currency of '$', a figure of '0.01' is written '<$0.01'.
      const write = (value: string) => {
        const { formattedValue, meta } = formatValue(value)
        // Less than what can be written isn't that much.
        return `${meta.leading ?? ''}${currency}${formattedValue}`
      }
      // `onClose` may also run after a confirmation; this flag keeps that from counting as a
      // cancel.
      let isConfirmed = false
      dialog.show({
        icon: 'ErrorOutline',
        tone: 'warning',
        title: formatMessage({ id: ETranslations.earn_claim_costly_title }),
        description: formatMessage(
          { id: ETranslations.earn_claim_costly_desc },
          { fee: write(estFiatValue), reward: write(claimTokenFiatValue) },
        ),
        onConfirmText: formatMessage({ id: ETranslations.global_continue }),
        onConfirm: () => {
          // Set before `onConfirm` starts, so a close during its work already finds it.
          isConfirmed = true
          return onConfirm()
        },
        onClose: () => (isConfirmed ? undefined : onCancel?.()),
      })
    },
    [formatMessage, dialog, currency],
  )
}
