import { useNavigation } from '@react-navigation/native'
import { useLayoutEffect, useRef } from 'react'
import type { PageNavigation, PageOptions } from '../navigation/PageOptions'
import { withStaticProperties } from '../utils/withStaticProperties'

const headerReload = { reload: (options: PageOptions): PageOptions => options }

/** What a page sets for its header is what its navigator takes. */
const usePageHeaderReloadOptions = () => headerReload

const names = (options: PageOptions) => Object.keys(options) as (keyof PageOptions)[]

/** Tells the page's header what to show. */
function BasicPageHeader(options: PageOptions) {
  const navigation = useNavigation<PageNavigation>()
  const { reload } = usePageHeaderReloadOptions()
  const told = useRef<PageOptions>({})
  useLayoutEffect(() => {
    // A page renders at each typed letter. With its header each time, too, a fast burst of them would be too much.
    if (names({ ...told.current, ...options }).every((name) => told.current[name] === options[name])) return
    told.current = options
    navigation.setOptions(reload(options))
  })
  return null
}

export const PageHeader = withStaticProperties(BasicPageHeader, { usePageHeaderReloadOptions })
