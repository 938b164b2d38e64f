import { useIntl } from 'react-intl'
import { ActionList, Button } from '@components/index'
import { EReplaceTxType } from '@shared/enums/decodedTx'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'

type SpeedUpActionProps = {
  networkId: string
  onSpeedUp: (args: { replaceType: EReplaceTxType }) => unknown
}

/** Speeds up a pending transaction, on Bitcoin through a service of the user's choice. */
export function SpeedUpAction({ networkId, onSpeedUp }: SpeedUpActionProps) {
  const { formatMessage } = useIntl()
  const title = formatMessage({ id: ETranslations.global_speed_up })
  const speedUp = () => onSpeedUp({ replaceType: EReplaceTxType.SpeedUp })
  if (!networkHelpers.isBTCNetwork(networkId)) {
    return (
      <Button size="small" variant="primary" onPress={speedUp}>
        {title}
      </Button>
    )
  }
  const label = formatMessage(
    { id: ETranslations.tx_accelerate_accelerator_selector_item_label },
    { name: 'F2Pool' },
  )
  return (
    <ActionList
      title={title}
      renderTrigger={
        <Button size="small" variant="primary">
          {title}
        </Button>
      }
      sections={[
        { items: [{ label: 'RBF (coming soon)', icon: 'RepeatOutline', disabled: true }] },
        { items: [{ label, icon: 'F2PoolSolid', onPress: speedUp }] },
      ]}
    />
  )
}
