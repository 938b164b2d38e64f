import type { ComponentType } from 'react'
import { forDevelopers } from '@kit/components/DeveloperOnly/forDevelopers'
import { LazyLoadPage } from '@kit/components/LazyLoadPage/LazyLoadPage'
import type { EGalleryRoutes } from '@shared/routes'
import { developerStories } from './developerStories'

const modules = {
  ...import.meta.glob<{ default: ComponentType }>('@components/gallery/stories/*.tsx'),
  ...import.meta.glob<{ default: ComponentType }>('./stories/*.tsx'),
}

/** One file per story, whose default export is a page that shows a component in the states that matter. */
export const stories = Object.entries(modules)
  .map(([path, load]) => {
    const title = path.replace(/^.*\/(.*)\.tsx$/, '$1')
    const isForDevelopers = developerStories.includes(title)
    const Story = LazyLoadPage(load)
    return {
      title,
      name: `${title}Gallery`,
      isForDevelopers,
      component: isForDevelopers ? forDevelopers(Story) : Story,
    }
  })
  .toSorted((a, b) => a.title.localeCompare(b.title))

/** For pages that show a story outside of the gallery. */
export function getStory(name: `${EGalleryRoutes}`): ComponentType {
  const story = stories.find((candidate) => candidate.name === name)
  if (!story) throw new Error(`There is no story ${name}`)
  return story.component
}
