import { Layout } from '@components/gallery/Layout'
import { YStack } from '@components/index'
import { LetterAvatar } from '@kit/components/LetterAvatar/LetterAvatar'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'

const sizes = ['$10', '$8', '$6', '$5', '$4', '$3'] as const

export default function LetterAvatarGallery() {
  return (
    <Layout
      componentName="LetterAvatar"
      getFilePath={() => 'packages/kit/src/gallery/stories/LetterAvatar.tsx'}
      elements={[
        {
          title: 'Default',
          element: (
            <YStack gap="$2">
              {sizes.map((size) => (
                <LetterAvatar key={size} letter="A" size={size} />
              ))}
              <NetworkAvatar networkId="btc--0" size="$10" isCustomNetwork />
            </YStack>
          ),
        },
      ]}
    />
  )
}
