import { Divider, YStack } from '@components/index'
import {
  AccountSelectorTriggerDappConnection,
  NetworkSelectorTriggerDappConnection,
} from '@kit/components/AccountSelector'
import type { SelectedAccount } from '@kit/states/jotai/contexts/accountSelector'
import { DAppAccountListInitFromHome } from './DAppAccountListInitFromHome'
import type { HandleAccountChanged } from './slotAccount'
import { useHandleDiscoveryAccountChanged } from './useHandleDiscoveryAccountChanged'

export type DAppAccountListItemProps = {
  num: number
  handleAccountChanged?: HandleAccountChanged
  readonly?: boolean
  networkReadonly?: boolean
  /** Begins with the account of the home screen. */
  initFromHome?: boolean
  /** Begins with this one. */
  startWith?: SelectedAccount
  /** Runs before a selector opens. */
  beforeShowTrigger?: () => Promise<void>
}

/** The network and the account that a site gets, as two rows. Stands in the account selector's scene of the site. */
export function DAppAccountListItem({
  num,
  handleAccountChanged,
  readonly = false,
  networkReadonly = false,
  initFromHome = false,
  startWith,
  beforeShowTrigger,
}: DAppAccountListItemProps) {
  useHandleDiscoveryAccountChanged({ num, handleAccountChanged })
  const trigger = { num, beforeShowTrigger, loadingDuration: 0 }
  return (
    <YStack borderWidth={1} borderColor="$borderSubdued" borderRadius="$3" overflow="hidden">
      <DAppAccountListInitFromHome
        num={num}
        shouldSyncFromHome={initFromHome && !readonly}
        startWith={startWith}
      />
      <NetworkSelectorTriggerDappConnection {...trigger} disabled={networkReadonly || readonly} />
      <Divider />
      <AccountSelectorTriggerDappConnection {...trigger} disabled={readonly} />
    </YStack>
  )
}
