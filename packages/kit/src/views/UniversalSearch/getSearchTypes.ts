import { EUniversalSearchType } from '@shared/enums/universalSearchType'

/** What is searched where a page doesn't say. */
export const getSearchTypes = (): EUniversalSearchType[] => Object.values(EUniversalSearchType)
