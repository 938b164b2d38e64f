import type { DappItem } from '@shared/types/dappItem'

/** The id of a row that stands for what was typed. */
export const SEARCH_ITEM_ID = 'SEARCH_ITEM_ID'

export const isTypedText = ({ dappId }: Pick<DappItem, 'dappId'>): boolean => dappId === SEARCH_ITEM_ID

export const buildSearchItem = (text: string): DappItem => ({
  dappId: SEARCH_ITEM_ID,
  name: text,
  url: text,
  logo: '',
  description: '',
  networkIds: [],
  tags: [],
})
