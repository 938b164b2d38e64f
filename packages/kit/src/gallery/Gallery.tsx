import type { ComponentType } from 'react'
import { Button, Page, SizableText, YStack } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { LazyLoad } from '@shared/lazyLoad/LazyLoad'
import { ERootRoutes, type RootParamList } from '@shared/routes'

/** One file per story, whose default export shows a component in the states that matter. */
const modules = {
  ...import.meta.glob<{ default: ComponentType }>('@components/gallery/stories/*.tsx'),
  ...import.meta.glob<{ default: ComponentType }>('./stories/*.tsx'),
}

const stories = Object.entries(modules)
  .map(([path, load]) => ({ name: path.replace(/^.*\/(.*)\.tsx$/, '$1'), Story: LazyLoad(load) }))
  .toSorted((a, b) => a.name.localeCompare(b.name))

/** The components as the app shows them: `/gallery` lists them, `/gallery/Button` shows one. */
export default function Gallery() {
  const { params } = useAppRoute<RootParamList, ERootRoutes.Gallery>()
  const navigation = useAppNavigation<RootParamList>()
  const chosen = stories.find(({ name }) => name === params?.story)
  return (
    <Page scrollEnabled>
      <Page.Body p="$5" gap="$4">
        <SizableText role="heading" aria-level={1} size="$headingXl">
          {chosen?.name ?? 'Gallery'}
        </SizableText>
        {chosen ? (
          <chosen.Story />
        ) : (
          <YStack gap="$2">
            {stories.map(({ name }) => (
              <Button key={name} onPress={() => navigation.push(ERootRoutes.Gallery, { story: name })}>
                {name}
              </Button>
            ))}
          </YStack>
        )}
      </Page.Body>
    </Page>
  )
}
