/*
 * Sets the same letters and digits in the default font and in the monospaced one, line under line,
 * so that their shapes and widths can be compared.
 */
import { SizableText } from '../../primitives/SizableText'
import { YStack } from '../../primitives/stacks'
import { Layout } from '../Layout'

export default function FontGallery() {
  return (
    <Layout
      componentName="Empty"
      getFilePath={() => 'packages/components/src/gallery/stories/Font.tsx'}
      elements={[
        {
          title: 'Default',
          element: (
            <YStack>
              <SizableText>{'ABCDEFG 12345678 '}</SizableText>
              <SizableText fontFamily="$monoRegular">ABCDEFG 12345678</SizableText>
            </YStack>
          ),
        },
      ]}
    />
  )
}
