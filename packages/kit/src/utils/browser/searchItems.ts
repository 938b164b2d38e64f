/*
 * Wraps typed text as a dapp item under one reserved id, by which it is later told from a dapp.
 */
import { SEARCH_ITEM_ID } from '@shared/constants/search'
import type { DappItem } from '@shared/types/dappItem'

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
