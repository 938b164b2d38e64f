/*
 * Draws a gallery page for calling background services by hand with the home account that is
 * selected. The page sits inside the home account selector's provider; the triggers for slot 0
 * change the selection, and the active account and home ids are read back through hooks. Those ids
 * are printed as JSON and handed to the account and signing buttons, while the device buttons take
 * the ids of the wallet's device. A last button builds a decoded transaction and draws it below,
 * in a history list store of its own.
 */
import { createStore } from 'jotai'
import { useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Layout } from '@components/gallery/Layout'
import { SizableText, XStack, YStack } from '@components/index'
import { AccountSelectorTriggerHome, NetworkSelectorTriggerHome } from '@kit/components/AccountSelector'
import { TxActionsListView } from '@kit/components/TxActionListView/TxActionsListView'
import { useHomeAccountIds } from '@kit/hooks/homeAccount/useHomeAccountIds'
import {
  HomeAccountSelectorProviderMirror,
  useActiveAccount,
} from '@kit/states/jotai/contexts/accountSelector'
import { ProviderJotaiContextHistoryList } from '@kit/states/jotai/contexts/historyList'
import type { DecodedTx } from '@shared/types/decodedTx'
import { DemoButton } from '../DemoButton'

/**
 * Taken from the proxy once, when the module loads. The methods are still looked up on these
 * objects at each call, inside the arrow functions below, so drawing the page calls none of them.
 */
const { serviceAccount, serviceDemo, servicePassword } = backgroundApiProxy

/**
 * Awaits the prompt without returning what it resolves with, so the button gets undefined instead
 * of the outcome. A rejection still passes through to the button.
 */
async function askPassword() {
  await servicePassword.promptPasswordVerify()
}

/**
 * Draws nothing but its button until the first build resolves; each later build replaces the
 * transaction on show. If the call rejects, the state isn't set and the earlier transaction stays.
 */
function DecodedTransaction() {
  // createStore is passed, not called, so React runs it for the first render and keeps the result.
  // A store made anew at each render would lose the list's atoms whenever the state changes.
  const [store] = useState(createStore)
  const [decodedTx, setDecodedTx] = useState<DecodedTx>()
  const build = async () => setDecodedTx(await serviceDemo.demoBuildDecodedTx())
  return (
    <>
      <DemoButton title="demoBuildDecodedTx" run={build} />
      {decodedTx && (
        <ProviderJotaiContextHistoryList store={store}>
          <TxActionsListView decodedTx={decodedTx} showIcon />
        </ProviderJotaiContextHistoryList>
      )}
    </>
  )
}

function AccountModelDemo() {
  const { wallet } = useActiveAccount({ num: 0 }).activeAccount
  const ids = useHomeAccountIds()
  // A wallet that isn't there yet, or one without device info, falls back to an empty object, and
  // both ids then become empty strings. The device buttons stay on the page in that case and send
  // those.
  const { connectId = '', deviceId = '' } = wallet?.associatedDeviceInfo ?? {}
  const device = { connectId, deviceId }
  return (
    <YStack gap="$4">
      <XStack alignItems="center" justifyContent="space-between" gap="$3">
        <AccountSelectorTriggerHome num={0} />
        <NetworkSelectorTriggerHome num={0} />
      </XStack>
      <SizableText size="$bodySm" whiteSpace="pre-wrap" overflowWrap="anywhere" selectable>
        {JSON.stringify({ ...ids, walletId: wallet?.id ?? '' }, undefined, 2)}
      </SizableText>
      <DemoButton title="getAccount" run={() => serviceAccount.getAccount(ids)} />
      <DemoButton title="getAllAccounts" run={() => serviceAccount.getAllAccounts()} />
      <DemoButton title="promptPasswordVerify" run={askPassword} />
      <DemoButton title="demoEvmPersonalSign" run={() => serviceDemo.demoEvmPersonalSign(ids)} />
      <DemoButton title="addMultipleWatchingAccounts" run={() => serviceDemo.addMultipleWatchingAccounts()} />
      <DemoButton
        title="demoHwGetBtcPublicKeysByLoop"
        run={() => serviceDemo.demoHwGetBtcPublicKeysByLoop(device)}
      />
      <DemoButton
        title="demoHwGetAllNetworkAddresses"
        run={() => serviceDemo.demoHwGetAllNetworkAddresses(device)}
      />
      <DemoButton
        title="demoAddDappConnectedHistoryRecords"
        run={() => serviceDemo.demoAddDappConnectedHistoryRecords()}
      />
      <DemoButton
        title="demoAddBrowserHistoryRecords"
        run={() => serviceDemo.demoAddBrowserHistoryRecords()}
      />
      <DecodedTransaction />
    </YStack>
  )
}

/**
 * The provider has to be a parent of AccountModelDemo, since that component calls useActiveAccount
 * in its own body. Moving the hook up into this component would put it outside the provider.
 */
const Demo = () => (
  <HomeAccountSelectorProviderMirror>
    <AccountModelDemo />
  </HomeAccountSelectorProviderMirror>
)

export default function AccountModelGallery() {
  return (
    <Layout
      componentName="AccountModel"
      getFilePath={() => 'packages/kit/src/gallery/stories/AccountModel.tsx'}
      elements={[{ title: 'Account Model', element: Demo }]}
    />
  )
}
