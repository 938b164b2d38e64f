/*
 * Shows the account and network selector triggers side by side, working on a sample store instead
 * of the user's own selection. The demo makes one store for the discover scene and provides it to
 * a block of triggers for each sample slot. Within a block the triggers get the same slot number,
 * so they can be compared on one selection. The controlled network selectors at the end use a
 * plain React state instead of a slot.
 */
import { useState } from 'react'
import { SizableText, XStack, YStack } from '@components/index'
import {
  AccountSelectorActiveAccountHome,
  AccountSelectorTriggerAddressSingle,
  AccountSelectorTriggerBrowserSingle,
  AccountSelectorTriggerDappConnection,
  AccountSelectorTriggerHome,
  AccountSelectorTriggerSwap,
  ControlledNetworkSelectorIconTrigger,
  ControlledNetworkSelectorTrigger,
  NetworkSelectorTriggerBrowserSingle,
  NetworkSelectorTriggerDappConnection,
  NetworkSelectorTriggerHome,
} from '@kit/components/AccountSelector'
import { AccountSelectorJotaiProvider } from '@kit/states/jotai/contexts/accountSelector'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createSampleStore, sampleSlots } from '../sampleSlots'
import { Layout } from '@components/gallery/Layout'

/**
 * One object for both the sample store and the provider's config, so the two can't name different
 * scenes. Being outside the component, it also keeps its identity between renders.
 */
const scene = { sceneName: EAccountSelectorSceneName.discover }

/**
 * Expects num to be a slot that the surrounding provider's store knows. The name is just a heading
 * and isn't passed to the triggers.
 */
const Slot = ({ num, name }: { num: number; name: string }) => (
  <YStack gap="$2">
    <SizableText size="$headingXs" color="$textSubdued">
      {name}
    </SizableText>
    <XStack alignItems="center" justifyContent="space-between" gap="$3">
      <AccountSelectorTriggerHome num={num} />
      <NetworkSelectorTriggerHome num={num} />
    </XStack>
    <XStack alignItems="center" justifyContent="space-between" gap="$3">
      <AccountSelectorTriggerSwap num={num} />
      <AccountSelectorActiveAccountHome num={num} />
    </XStack>
    <XStack alignItems="center" gap="$4">
      <AccountSelectorTriggerAddressSingle num={num} />
      <AccountSelectorTriggerBrowserSingle num={num} />
      <NetworkSelectorTriggerBrowserSingle num={num} />
    </XStack>
    <YStack borderWidth={1} borderColor="$borderSubdued" borderRadius="$3" overflow="hidden">
      <NetworkSelectorTriggerDappConnection num={num} />
      <AccountSelectorTriggerDappConnection num={num} />
    </YStack>
  </YStack>
)

/**
 * A name's place among the keys of sampleSlots becomes its slot number: the first is 0, the second
 * 1. Reordering the keys therefore changes which number stands under which heading.
 */
function Demo() {
  // Wrapped in a function so that the store is built once per mount. Calling createSampleStore
  // directly here would build another one at each render, only to throw it away.
  const [store] = useState(() => createSampleStore(scene))
  // Shared by the three controlled selectors. The middle one gets no value, which shows its look
  // without a choice, yet picking there still sets this state and so changes the other two.
  const [networkId, setNetworkId] = useState<string | undefined>(presetNetworksMap.eth.id)
  return (
    <AccountSelectorJotaiProvider store={store} config={scene}>
      <YStack gap="$6">
        {Object.keys(sampleSlots).map((name, num) => (
          <Slot key={name} num={num} name={name} />
        ))}
        <ControlledNetworkSelectorTrigger value={networkId} onChange={setNetworkId} />
        <ControlledNetworkSelectorTrigger onChange={setNetworkId} />
        <ControlledNetworkSelectorIconTrigger value={networkId} onChange={setNetworkId} />
      </YStack>
    </AccountSelectorJotaiProvider>
  )
}

const AccountSelectorStory = () => (
  <Layout
    componentName="AccountSelector"
    getFilePath={() => 'packages/kit/src/gallery/stories/AccountSelector.tsx'}
    elements={[{ title: '', element: Demo }]}
  />
)

export default AccountSelectorStory
