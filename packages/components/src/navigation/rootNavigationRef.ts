import { createNavigationContainerRef } from '@react-navigation/native'
import type { RootParamList } from '@shared/routes'
import { appSingletons } from '@shared/singletons/appSingletons'

/** The whole app's navigation, for code outside of pages too. Its `current` is missing until the pages are there. */
export const rootNavigationRef = createNavigationContainerRef<RootParamList>()
appSingletons.$navigationRef = rootNavigationRef
