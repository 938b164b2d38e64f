import { YStack } from '@components/index'
import { FreezeProbe } from './FreezeProbe'
import { NavigationFocusTools } from './NavigationFocusTools'

/** Shows on a page when it is drawn, and whether it is in front. */
export const renderTest = (componentName: string) => ({
  title: '渲染测试',
  element: (
    <YStack>
      <FreezeProbe componentName={componentName} />
      <NavigationFocusTools componentName={componentName} />
    </YStack>
  ),
})
