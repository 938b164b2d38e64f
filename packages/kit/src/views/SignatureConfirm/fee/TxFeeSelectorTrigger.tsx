/*
 * A button that carries the name of the selected fee and leaves the press to its caller. It reads
 * the choice from shared state, so its label follows the editor.
 */
import { useIntl } from 'react-intl'
import { Button, type ButtonProps } from '@components/index'
import { getFeeLabel } from '@chains/display'
import { useIsSinglePresetAtom, useSendSelectedFeeAtom } from '@kit/states/jotai/contexts/signatureConfirm'
import { ETranslations } from '@shared/locale/ETranslations'

/** Names the chosen fee. */
export function TxFeeSelectorTrigger(props: ButtonProps) {
  const { formatMessage } = useIntl()
  // The source is part of the label's input, as a site may have suggested the fee.
  const [{ feeType, presetIndex, source: feeSource }] = useSendSelectedFeeAtom()
  const [isSinglePreset] = useIsSinglePresetAtom()
  const name = formatMessage({ id: getFeeLabel({ feeType, presetIndex, feeSource, isSinglePreset }) })
  // Props come last, so a caller can override the defaults.
  return (
    <Button
      variant="tertiary"
      size="small"
      iconAfter="ChevronDownSmallOutline"
      aria-label={`${formatMessage({ id: ETranslations.swap_history_detail_network_fee })}: ${name}`}
      {...props}
    >
      {name}
    </Button>
  )
}
