/*
 * Renders one gallery entry with a full-width gradient panel for each colour list, stacked
 * vertically, each with the same centred white caption.
 */
import { SizableText } from '../../primitives/SizableText'
import { YStack } from '../../primitives/stacks'
import { LinearGradient } from '../../status/LinearGradient'
import { Layout } from '../Layout'

/**
 * The first list holds literal hex colours, the second holds colour names written without the `$`
 * that other props here use. The first colour of each list also serves as the React key below, so
 * two lists must not start with the same colour.
 */
const gradients = [
  ['#4c669f', '#3b5998', '#192f6a'],
  ['bgActive', 'bgAppDark', 'bgPrimary'],
]

export default function LinearGradientGallery() {
  return (
    <Layout
      componentName="LinearGradient"
      getFilePath={() => 'packages/components/src/gallery/stories/LinearGradient.tsx'}
      elements={[
        {
          title: 'default',
          element: (
            <YStack gap="$8">
              {gradients.map((colors) => (
                <LinearGradient
                  key={colors[0]}
                  width="100%"
                  height="$24"
                  alignItems="center"
                  justifyContent="center"
                  colors={colors}
                >
                  <SizableText size="$bodyMd" color="#ffffff" textAlign="center">
                    Sign in
                  </SizableText>
                </LinearGradient>
              ))}
            </YStack>
          ),
        },
      ]}
    />
  )
}
