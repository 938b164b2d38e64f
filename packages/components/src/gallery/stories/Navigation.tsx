/*
 * Embeds a complete navigator demo in a bordered frame and lists three desktop tab items below it:
 * one selected, one with a dot and one plain.
 */
import { NavigationContainer, NavigationIndependentTree } from '@react-navigation/native'
import { DesktopTabItem } from '../../navigation/tabs/DesktopTabItem'
import { YStack } from '../../primitives/stacks'
import { NavigatorDemo } from '../navigatorDemo/NavigatorDemo'

/**
 * React Navigation rejects a container nested in another one unless an independent tree separates
 * them. Document titles are disabled so that moving through the demo does not rename the browser
 * tab.
 */
export default function NavigationStory() {
  return (
    <YStack gap="$5">
      <YStack height={640} borderWidth={1} borderColor="$border" borderRadius="$4" overflow="hidden">
        <NavigationIndependentTree>
          <NavigationContainer documentTitle={{ enabled: false }}>
            <NavigatorDemo />
          </NavigationContainer>
        </NavigationIndependentTree>
      </YStack>
      <YStack width={220} gap="$1">
        <DesktopTabItem icon="WalletOutline" label="Wallet" selected />
        <DesktopTabItem icon="ShieldKeyholeOutline" label="Security" showDot />
        <DesktopTabItem icon="GlobusOutline" label="Networks" />
      </YStack>
    </YStack>
  )
}
