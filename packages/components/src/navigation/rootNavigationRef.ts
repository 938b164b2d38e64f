import { createNavigationContainerRef } from '@react-navigation/native'
import type { RootParamList } from '@shared/routes'

/** The whole app's navigation, for code outside of pages too. Its `current` is missing until the pages are there. */
export const rootNavigationRef = createNavigationContainerRef<RootParamList>()
