import { useNavigation } from '@react-navigation/native'
import { useLayoutEffect } from 'react'
import type { PageNavigation, PageOptions } from '../navigation/PageOptions'
import { withStaticProperties } from '../utils/withStaticProperties'

const headerReload = { reload: (options: PageOptions): PageOptions => options }

/** What a page sets for its header is what its navigator takes. */
const usePageHeaderReloadOptions = () => headerReload

/** Tells the page's header what to show. */
function BasicPageHeader(options: PageOptions) {
  const navigation = useNavigation<PageNavigation>()
  const { reload } = usePageHeaderReloadOptions()
  useLayoutEffect(() => navigation.setOptions(reload(options)))
  return null
}

export const PageHeader = withStaticProperties(BasicPageHeader, { usePageHeaderReloadOptions })
