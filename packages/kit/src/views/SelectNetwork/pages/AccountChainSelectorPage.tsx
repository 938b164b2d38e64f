/*
 * Reads the route's params and shows the account's network selector for them.
 */
import { AccountSelectorProviderMirror } from '@kit/components/AccountSelector'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import type { ChainSelectorParamList, EChainSelectorPages } from '@shared/routes'
import { AccountChainSelector } from '../accountChainSelector/AccountChainSelector'

/** Changes the network of the slot that the page was opened for. */
export default function AccountChainSelectorPage() {
  const { params } = useAppRoute<ChainSelectorParamList, EChainSelectorPages.AccountChainSelector>()
  const { num, sceneName, sceneUrl } = params
  // The selector sits inside the provider of the scene that the params name, with only the slot
  // num enabled. The same params go to the selector as props.
  return (
    <AccountSelectorProviderMirror config={{ sceneName, sceneUrl }} enabledNum={[num]}>
      <AccountChainSelector {...params} />
    </AccountSelectorProviderMirror>
  )
}
