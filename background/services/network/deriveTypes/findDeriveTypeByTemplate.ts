/*
 * Finds the derive type of an account by its template, and by the end of its id where the template
 * alone isn't enough.
 */
import { SEPERATOR } from '@shared/constants/idSeparator'
import type { AccountDeriveInfo } from '@shared/types/accountDeriveInfo'
import type { DeriveInfoItem } from './buildDeriveInfoItems'

export type DeriveTypeAnswer = { deriveType: string; deriveInfo?: AccountDeriveInfo }

/** Where several ways share one template, the end of the account's id tells them apart. */
export function findDeriveTypeByTemplate({
  items,
  accountId,
  template,
}: {
  items: DeriveInfoItem[]
  accountId: string
  template: string | undefined
}): DeriveTypeAnswer {
  if (!template) return { deriveType: 'default' }
  const fitting = items.filter(({ item }) => item.template === template)
  // Only an id of more than two parts has a suffix, and the first item speaks for the whole
  // network on whether encodings matter.
  const hasSuffix =
    items.length > 1 && items[0]?.item.useAddressEncodingDerive && accountId.split(SEPERATOR).length > 2
  const bySuffix = fitting.find(
    ({ item: { addressEncoding } }) => hasSuffix && addressEncoding && accountId.endsWith(addressEncoding),
  )
  // Without a matching suffix the first item with the template wins. With none at all, 'default'
  // comes back without a deriveInfo.
  const found = bySuffix ?? fitting[0]
  return { deriveType: found?.value ?? 'default', deriveInfo: found?.item }
}
