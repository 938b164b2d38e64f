/*
 * Shows the divider in both directions, each between two texts.
 */
import { Divider } from '../../primitives/Divider'
import { SizableText } from '../../primitives/SizableText'
import { XStack, YStack } from '../../primitives/stacks'
import { Layout } from '../Layout'

/**
 * The direction has to suit the stack: the plain divider separates lines in a YStack, while the
 * vertical one stands between neighbours in an XStack and takes its height from the row.
 */
export default function DividerGallery() {
  return (
    <Layout
      componentName="Divider"
      getFilePath={() => 'packages/components/src/gallery/stories/Divider.tsx'}
      elements={[
        {
          title: '默认状态',
          element: (
            <YStack gap="$5">
              <YStack gap="$2">
                <SizableText>Line 1</SizableText>
                <Divider />
                <SizableText>Line 2</SizableText>
              </YStack>
              <XStack gap="$2">
                <SizableText>Left</SizableText>
                <Divider vertical />
                <SizableText>Right</SizableText>
              </XStack>
            </YStack>
          ),
        },
      ]}
    />
  )
}
