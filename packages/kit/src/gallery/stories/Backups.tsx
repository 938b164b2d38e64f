/*
 * Shows the pieces used for backing up a recovery phrase: the card art in its three stages, the
 * dot map of a sample phrase, and the reader for such maps.
 */
import { XStack, YStack } from '@components/index'
import { DotMap } from '@kit/components/DotMap/DotMap'
import { DotReader } from '@kit/components/DotMap/DotReader'
import { CardTapArt } from '@kit/hooks/lyskaCard/CardTapArt'
import { Layout } from '@components/gallery/Layout'

/**
 * The repeated part ends in a space, which also separates the last word: 17 words and 1 more make
 * a phrase of 18.
 */
const mnemonic = `${'abandon '.repeat(17)}agent`

function Demo() {
  return (
    <YStack gap="$8">
      <XStack flexWrap="wrap" gap="$4">
        {(['waiting', 'found', 'done'] as const).map((stage) => (
          <YStack key={stage} width={300}>
            <CardTapArt stage={stage} />
          </YStack>
        ))}
      </XStack>
      <DotMap mnemonic={mnemonic} />
      <DotReader />
    </YStack>
  )
}

const BackupsStory = () => (
  <Layout
    componentName="Backups"
    getFilePath={() => 'packages/kit/src/gallery/stories/Backups.tsx'}
    elements={[{ title: '', element: Demo }]}
  />
)

export default BackupsStory
