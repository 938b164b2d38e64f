/*
 * Asks before a recipient is deleted, then has the background service remove it by id; the name
 * serves just the question.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { askQuestion } from '@kit/utils/askQuestion'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AddressBookItem } from '@shared/types/addressBookItem'

/** Once the user is sure. Answers whether the entry is gone. */
export async function removeAddress({ id, name }: Pick<AddressBookItem, 'id' | 'name'>): Promise<boolean> {
  const { formatMessage } = appLocale.intl
  const isSure = await askQuestion({
    title: formatMessage({ id: ETranslations.address_book_delete_title }, { name }),
    description: formatMessage({ id: ETranslations.address_book_delete_desc }),
    tone: 'destructive',
    onConfirmText: formatMessage({ id: ETranslations.global_delete }),
  })
  // A refusal answers false without calling the service. A failed removal is left to tryWithToast,
  // so callers needn't catch it.
  return isSure && tryWithToast(() => backgroundApiProxy.serviceAddressBook.removeItem(id))
}
