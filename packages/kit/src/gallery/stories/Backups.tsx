import { XStack, YStack } from '@components/index'
import { DotMap } from '@kit/components/DotMap/DotMap'
import { DotReader } from '@kit/components/DotMap/DotReader'
import { CardTapArt } from '@kit/hooks/lyskaCard/CardTapArt'

const mnemonic = `${'abandon '.repeat(17)}agent`

export default function BackupsStory() {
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
