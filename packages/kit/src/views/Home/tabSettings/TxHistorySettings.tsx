/*
 * Offers the filters of the transaction history in a popover behind an icon button. The switches
 * read and write the persisted settings directly, and each change is followed by an event that
 * asks for the history list to be refreshed. Whether the risk filter can be used depends on the
 * active network, which the outer component passes in.
 */
import { useIntl } from 'react-intl'
import { useSettingsPersistAtom, type SettingsPersist } from '@background/states/atoms'
import { ESwitchSize, IconButton, Popover, Switch, YStack } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import { getNetworksSupportFilterScamHistory } from '@shared/networks/getNetworksSupportFilterScamHistory'
import type { ServerNetwork } from '@shared/types/serverNetwork'

/**
 * Limits `change` to the two history settings, so that no other persisted setting can be passed to
 * it.
 */
type Filters = Pick<SettingsPersist, 'isFilterScamHistoryEnabled' | 'isFilterLowValueHistoryEnabled'>

type FilterRowProps = {
  title: string
  subtitle: string
  value: boolean
  disabled?: boolean
  onChange: (value: boolean) => unknown
}

/**
 * Worked out once when the module loads, so that a render needs only a lookup.
 */
const filteredNetworkIds = new Set(getNetworksSupportFilterScamHistory().map(({ id }) => id))

/**
 * Whatever isn't text goes to the switch as it is, and the title also serves as its accessible
 * label.
 */
const FilterRow = ({ title, subtitle, ...control }: FilterRowProps) => (
  <ListItem title={title} subtitle={subtitle}>
    <Switch size={ESwitchSize.small} aria-label={title} {...control} />
  </ListItem>
)

function HistoryFilters({ network }: { network?: ServerNetwork }) {
  const intl = useIntl()
  const [settings, setSettings] = useSettingsPersistAtom()
  // The view of all networks counts as supported. Without a network the lookup finds nothing, so
  // the risk filter is disabled. A disabled switch shows as off even if the setting is on, and the
  // stored setting isn't touched, so it applies again on a network that supports it.
  const knowsScams = network?.isAllNetworks || filteredNetworkIds.has(network?.id ?? '')
  const change = async (filters: Partial<Filters>) => {
    // Merging into the current settings changes one filter and leaves the rest. The write is
    // awaited before the event goes out, so that the list doesn't reload with the old filters.
    await setSettings((current) => ({ ...current, ...filters }))
    appEventBus.emit(EAppEventBusNames.RefreshHistoryList)
  }
  return (
    <YStack py="$2">
      <FilterRow
        title={intl.formatMessage({ id: ETranslations.wallet_history_settings_hide_risk_transaction_title })}
        subtitle={
          knowsScams
            ? intl.formatMessage({ id: ETranslations.wallet_history_settings_hide_risk_transaction_desc })
            : intl.formatMessage(
                { id: ETranslations.wallet_history_settings_hide_risk_transaction_desc_unsupported },
                { networkName: network?.name ?? '' },
              )
        }
        value={knowsScams && settings.isFilterScamHistoryEnabled}
        disabled={!knowsScams}
        onChange={(isFilterScamHistoryEnabled) => change({ isFilterScamHistoryEnabled })}
      />
      <FilterRow
        title={intl.formatMessage({ id: ETranslations.wallet_history_settings_hide_small_transaction_title })}
        subtitle={intl.formatMessage({
          id: ETranslations.wallet_history_settings_hide_small_transaction_desc,
        })}
        value={settings.isFilterLowValueHistoryEnabled}
        onChange={(isFilterLowValueHistoryEnabled) => change({ isFilterLowValueHistoryEnabled })}
      />
    </YStack>
  )
}

export function TxHistorySettings() {
  const intl = useIntl()
  const { network } = useActiveAccount({ num: 0 }).activeAccount
  const title = intl.formatMessage({ id: ETranslations.global_filter })
  return (
    <Popover
      title={title}
      placement="bottom-end"
      renderTrigger={<IconButton icon="Filter1Outline" title={title} variant="tertiary" size="small" />}
      renderContent={<HistoryFilters network={network} />}
    />
  )
}
