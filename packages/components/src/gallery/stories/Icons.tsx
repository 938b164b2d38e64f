/*
 * Draws the icons of the generated table in a wrapping grid, each above its name, with the wide
 * text illustration on top.
 */
import { Icon } from '../../icons/Icon'
import { isIconName } from '../../icons/findDrawing'
import { iconPaths } from '../../icons/iconPaths.generated'
import { SizableText } from '../../primitives/SizableText'
import { XStack, YStack } from '../../primitives/stacks'
import { Layout } from '../Layout'

/**
 * Object.keys yields plain strings, so the filter both drops names that Icon doesn't know and
 * narrows the type for its name prop. AccountErrorCustom is added by hand to come first. Names are
 * React keys, so none may appear twice.
 */
const names = ['AccountErrorCustom', ...Object.keys(iconPaths)].filter(isIconName)

function Demo() {
  return (
    <YStack gap="$5">
      <Icon name="KelvraTextIllus" width={101} height={28} color="$text" />
      <XStack flexWrap="wrap" gap="$2">
        {names.map((name) => (
          <YStack key={name} width={72} alignItems="center" gap="$1">
            <Icon name={name} />
            <SizableText size="$bodyXs" color="$textSubdued" numberOfLines={1}>
              {name}
            </SizableText>
          </YStack>
        ))}
      </XStack>
    </YStack>
  )
}

const IconsStory = () => (
  <Layout
    componentName="Icons"
    getFilePath={() => 'packages/components/src/gallery/stories/Icons.tsx'}
    elements={[{ title: '', element: Demo }]}
  />
)

export default IconsStory
