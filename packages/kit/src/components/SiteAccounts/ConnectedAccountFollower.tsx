/*
 * Joins two hooks: one reports the slot's account after a change, the other decides whether the
 * site's connection has to follow. The origin and the storage type travel along unchanged from the
 * props.
 */
import type { DappConnectionStorageType } from '@background/dbs/simple/dappConnectionSlots'
import { useAccountSelectorUpdateMetaAtom } from '@kit/states/jotai/contexts/accountSelector'
import { useHandleDiscoveryAccountChanged } from './useHandleDiscoveryAccountChanged'
import { useShouldUpdateConnectedAccount } from './useShouldUpdateConnectedAccount'

type ConnectedAccountFollowerProps = { origin: string; num: number; storageType: DappConnectionStorageType }

/** Renders nothing. As long as it is mounted, a connected site gets whatever is chosen in its slot. */
export function ConnectedAccountFollower({ num, ...site }: ConnectedAccountFollowerProps) {
  const { handleAccountInfoChanged } = useShouldUpdateConnectedAccount()
  const [updateMeta] = useAccountSelectorUpdateMetaAtom()
  useHandleDiscoveryAccountChanged({
    num,
    // The slot's meta is read when the report fires. A change that came from the site is marked
    // there, so it isn't written back as the user's choice.
    handleAccountChanged: (accountChangedParams) =>
      void handleAccountInfoChanged({
        ...site,
        accountSelectorNum: num,
        accountChangedParams,
        isFromSite: updateMeta[num]?.isFromSite,
      }),
  })
  return null
}
