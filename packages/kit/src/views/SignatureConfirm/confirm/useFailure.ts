import { useState } from 'react'
import { useIntl } from 'react-intl'
import { useFirmwareUpdateWorkflowRunningAtom } from '@background/states/atoms'
import { getErrorText } from '@shared/errors/getErrorText'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'

/**
 * Why the last try failed. That a device waits for an update holds until it gets one, and that the fee is too low until
 * it rises, by itself or by the user. What stands in the fee's place, too, ends there.
 */
export function useFailure({ fee, feeProblem }: { fee?: string; feeProblem?: string } = {}) {
  const { formatMessage } = useIntl()
  const [failure, setFailure] = useState<{ text: string; lowFee?: string }>()
  const [isUpdating] = useFirmwareUpdateWorkflowRunningAtom()
  const isRaised = toDecimal(fee).gt(toDecimal(failure?.lowFee))
  if (failure && (isUpdating || isRaised || failure.text === feeProblem)) setFailure(undefined)
  return {
    failure: failure?.text,
    tellFailure: (error: unknown) => {
      const text = getErrorText(error)
      // Of what a node refuses, the journal tells the words alone.
      const isFeeLow = text === formatMessage({ id: ETranslations.msg__broadcast_tx_Insufficient_fee })
      setFailure({ text, lowFee: isFeeLow ? fee : undefined })
    },
    forgetFailure: () => setFailure(undefined),
  }
}
