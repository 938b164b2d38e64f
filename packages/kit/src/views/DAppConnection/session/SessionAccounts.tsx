/*
 * Lets the user change the accounts of a WalletConnect session in its row. Each number in
 * connectionMap is a slot of one account selector, whose scene is tied to the site's origin. In
 * every slot a follower and a list item share the number, and through the provider around them the
 * same selection.
 */
import { Fragment } from 'react'
import type { ConnectedSiteItem } from '@background/services/dapp/connections/getAllConnectedList'
import { YStack } from '@components/index'
import { AccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { ConnectedAccountFollower, DAppAccountListItem } from '@kit/components/SiteAccounts'

/** A site outside the app's browser has no bar above it: what it sees is changed here. */
export function SessionAccounts({ origin, connectionMap, availableNetworksMap }: ConnectedSiteItem) {
  // Object keys are strings, but slots go by number. Gaps stay: keys 0 and 2 give [0, 2].
  const nums = Object.keys(connectionMap).map(Number)
  return (
    <AccountSelectorProviderMirror
      config={{ sceneName: EAccountSelectorSceneName.discover, sceneUrl: origin }}
      enabledNum={nums}
      availableNetworksMap={availableNetworksMap}
    >
      <YStack gap="$3">
        {nums.map((num) => (
          <Fragment key={num}>
            <ConnectedAccountFollower origin={origin} num={num} storageType="walletConnect" />
            <DAppAccountListItem num={num} />
          </Fragment>
        ))}
      </YStack>
    </AccountSelectorProviderMirror>
  )
}
