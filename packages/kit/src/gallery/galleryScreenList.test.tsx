import { expect, test } from 'vitest'
import { EGalleryRoutes } from '@shared/routes'
import { developerStories } from './developerStories'
import { galleryScreenList } from './galleryScreenList'

const names = galleryScreenList.map(({ name }) => name)

test('every name that belongs to the gallery has its story', () => {
  const expected = [...Object.values(EGalleryRoutes), ...developerStories.map((story) => `${story}Gallery`)]
  expect(expected.filter((name) => !names.includes(name))).toEqual([])
})
