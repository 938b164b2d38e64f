/*
 * Shows three ways of saying that earning isn't possible: a dialog about an unsupported product, a
 * warning about a network, and a notice for a region. The dialog appears only after a press, the
 * other two are on the page from the start.
 */
import { Button, YStack } from '@components/index'
import { EarnBlockedOverview } from '@kit/views/Earn/components/EarnBlockedOverview'
import { NetworkUnsupportedWarning } from '@kit/views/Staking/components/ProtocolDetails/NetworkUnsupportedWarning'
import { showUnsupportedDialog } from '@kit/views/Staking/components/ProtocolDetails/showUnsupportedDialog'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { EarnStatement } from '@shared/types/earnDetails'
import { Layout } from '@components/gallery/Layout'

/**
 * The two kinds of button differ in what they carry: a link has data with its target and icon, a
 * close button has a text alone. The second item sets its own color, the first leaves it out, so
 * both cases can be compared.
 */
const statement: EarnStatement = {
  icon: { icon: 'InfoCircleOutline' },
  title: { text: 'Not available in this app' },
  items: [
    { title: { text: 'This product can only be used on the provider’s own site.' } },
    { title: { text: 'What you have deposited there is safe.', color: '$textSubdued' } },
  ],
  buttons: [
    {
      type: 'link',
      text: { text: 'Open the site' },
      data: { link: 'https://example.com', icon: { icon: 'OpenOutline' } },
    },
    { type: 'close', text: { text: 'Not now' } },
  ],
}

/** Where nobody can earn, and products that can't be used here. */
function Demo() {
  // The refresh handler does nothing and refreshing stays false, so a press on it never brings up
  // a busy state here.
  return (
    <YStack gap="$8" maxWidth={480}>
      <Button onPress={() => showUnsupportedDialog(statement)}>Unsupported product</Button>
      <NetworkUnsupportedWarning networkId={presetNetworksMap.btc.id} />
      <EarnBlockedOverview
        title={{ text: 'Not available in your region' }}
        description={{ text: 'The law doesn’t allow us to offer these products where you are.' }}
        icon={{ icon: 'GlobusOutline' }}
        refresh={() => undefined}
        refreshing={false}
      />
    </YStack>
  )
}

const EarnUnavailableStory = () => (
  <Layout
    componentName="EarnUnavailable"
    getFilePath={() => 'packages/kit/src/gallery/stories/EarnUnavailable.tsx'}
    elements={[{ title: '', element: Demo }]}
  />
)

export default EarnUnavailableStory
