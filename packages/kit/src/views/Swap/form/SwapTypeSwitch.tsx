import { useIntl } from 'react-intl'
import { SegmentControl } from '@components/index'
import {
  supportsType,
  useSwapActions,
  useSwapNetworksAtom,
  useSwapTypeSwitchAtom,
} from '@kit/states/jotai/contexts/swap'
import { ESwapTabSwitchType } from '@shared/enums/swap'
import { ETranslations } from '@shared/locale/ETranslations'

const { SWAP, BRIDGE, LIMIT } = ESwapTabSwitchType
const types = [
  [SWAP, ETranslations.swap_page_swap],
  [BRIDGE, ETranslations.swap_page_bridge],
  [LIMIT, ETranslations.swap_page_limit],
] as const

/** At today's price, to another network, or at a price of one's own. */
export function SwapTypeSwitch() {
  const { formatMessage } = useIntl()
  const actions = useSwapActions()
  const [type] = useSwapTypeSwitchAtom()
  const [networks] = useSwapNetworksAtom()
  const options = types
    .filter(([value]) => networks.some((network) => supportsType(network, value)))
    .map(([value, id]) => ({ value, label: formatMessage({ id }) }))
  return (
    <SegmentControl
      aria-label={formatMessage({ id: ETranslations.global_trade })}
      value={type}
      onChange={(value) => void actions.current.swapTypeSwitchAction(value)}
      options={options}
      segmentControlItemStyleProps={{ px: '$2' }}
    />
  )
}
