import { useIntl } from 'react-intl'
import { Button, type ButtonProps } from '@components/index'
import { getFeeLabel } from '@chains/display'
import { useIsSinglePresetAtom, useSendSelectedFeeAtom } from '@kit/states/jotai/contexts/signatureConfirm'

/** Names the chosen fee. */
export function TxFeeSelectorTrigger(props: ButtonProps) {
  const { formatMessage } = useIntl()
  const [{ feeType, presetIndex, source: feeSource }] = useSendSelectedFeeAtom()
  const [isSinglePreset] = useIsSinglePresetAtom()
  return (
    <Button variant="tertiary" size="small" iconAfter="ChevronDownSmallOutline" {...props}>
      {formatMessage({ id: getFeeLabel({ feeType, presetIndex, feeSource, isSinglePreset }) })}
    </Button>
  )
}
