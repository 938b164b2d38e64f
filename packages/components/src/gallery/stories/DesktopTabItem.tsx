/*
 * Shows the desktop sidebar tab in three states side by side: selected, with a dot, and plain. The
 * states are fixed props, so pressing a tab doesn't move the selection.
 */
import { DesktopTabItem } from '../../navigation/tabs/DesktopTabItem'
import { YStack } from '../../primitives/stacks'
import { Layout } from '../Layout'

/**
 * The fixed width of 220 stands in for a sidebar, since the stack would otherwise take its width
 * from the page.
 */
export default function DesktopTabItemStory() {
  return (
    <Layout
      componentName="DesktopTabItem"
      getFilePath={() => 'packages/components/src/gallery/stories/DesktopTabItem.tsx'}
      elements={[
        {
          title: 'States',
          element: (
            <YStack width={220} gap="$1">
              <DesktopTabItem icon="WalletOutline" label="Wallet" selected />
              <DesktopTabItem icon="ShieldKeyholeOutline" label="Security" showDot />
              <DesktopTabItem icon="GlobusOutline" label="Networks" />
            </YStack>
          ),
        },
      ]}
    />
  )
}
