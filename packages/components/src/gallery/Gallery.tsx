import type { ComponentType } from 'react'
import { ScrollView } from 'react-native'
import { readableWidth } from '../page/readableWidth'
import { SizableText } from '../primitives/SizableText'
import { XStack, YStack } from '../primitives/stacks'
import type { ThemeName } from '../style/colorTokens'
import { Theme } from '../style/Theme'

/** One file per story in stories/, whose default export shows a component in the states that matter. */
const modules = import.meta.glob<{ default: ComponentType }>('./stories/*.tsx', { eager: true })

const stories = Object.entries(modules).map(([path, module]) => ({
  name: path.replace(/^.*\/(.*)\.tsx$/, '$1'),
  Story: module.default,
}))

type GalleryProps = {
  /** Only the story of this name. */
  only?: string
  /** Only this theme, for a look at a phone's size. */
  theme?: ThemeName
}

const themes: readonly ThemeName[] = ['light', 'dark']

/** Every component of the kit, in both themes side by side. */
export function Gallery({ only, theme: onlyTheme }: GalleryProps) {
  const shown = stories.filter(({ name }) => !only || name === only)
  return (
    <XStack flex={1}>
      {(onlyTheme ? [onlyTheme] : themes).map((theme) => (
        <Theme key={theme} name={theme}>
          <YStack flex={1} flexBasis={0} bg="$bgApp">
            <ScrollView>
              {shown.map(({ name, Story }) => (
                <YStack
                  key={name}
                  alignSelf="center"
                  width="100%"
                  maxWidth={readableWidth}
                  p="$5"
                  gap="$4"
                  borderBottomWidth={1}
                  borderColor="$borderSubdued"
                >
                  <SizableText role="heading" aria-level={2} size="$headingXs" color="$textSubdued">
                    {name}
                  </SizableText>
                  <Story />
                </YStack>
              ))}
            </ScrollView>
          </YStack>
        </Theme>
      ))}
    </XStack>
  )
}
