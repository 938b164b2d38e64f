import { useIntl } from 'react-intl'
import { SegmentControl } from '@components/index'
import { useSwapPreSwapStateAtom } from '@kit/states/jotai/contexts/swap'
import { ESwapNetworkFeeLevel } from '@shared/enums/swap'
import { ETranslations } from '@shared/locale/ETranslations'

const { LOW, MEDIUM, HIGH } = ESwapNetworkFeeLevel
const levels = [
  [LOW, ETranslations.transaction_slow],
  [MEDIUM, ETranslations.transaction_normal],
  [HIGH, ETranslations.transaction_fast],
] as const

/** How soon the payments should get through, which the network has its prices for. */
export function NetworkFeeLevel() {
  const { formatMessage } = useIntl()
  const [{ preSwapData }, setState] = useSwapPreSwapStateAtom()
  const choose = (networkFeeLevel: ESwapNetworkFeeLevel) =>
    setState((state) => ({ ...state, preSwapData: { ...state.preSwapData, networkFeeLevel } }))
  return (
    <SegmentControl
      aria-label={formatMessage({ id: ETranslations.swap_history_detail_network_fee })}
      value={preSwapData.networkFeeLevel ?? MEDIUM}
      onChange={choose}
      options={levels.map(([value, id]) => ({ value, label: formatMessage({ id }) }))}
      segmentControlItemStyleProps={{ px: '$2', $xs: { px: '$0.5' } }}
    />
  )
}
