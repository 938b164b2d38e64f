/*
 * Turns the result of an address check into the value the form holds: either a `resolved` address
 * or a `validateError`, not both. The tests run in a fixed order, and the first that fails decides
 * the message: a name found among the user's own entries, then validity, then whether the
 * recipient is allowed.
 */
import type { AddressQueryResult } from '@background/services/account/profile/AddressQueryResult'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AddressInputValue } from './AddressInputValue'

const problems = {
  invalid: ETranslations.send_address_invalid,
  unknown: ETranslations.send_address_not_checked,
  sender: ETranslations.send_address_own,
}

const places = {
  addressBook: ETranslations.send_name_in_address_book,
  accounts: ETranslations.send_name_of_account,
}

/** Anybody can watch any address, which so doesn't become the user's own. */
const isAllowed = ({ walletAccountId, isAllowListed = false }: AddressQueryResult) =>
  isAllowListed ||
  (walletAccountId !== undefined && !accountHelpers.isWatchingAccount({ accountId: walletAccountId }))

/** What the form gets to know of a check. With `refusalId`, only allowed recipients are accepted. */
export function buildAddressInputValue({
  raw,
  result,
  refusalId,
}: {
  raw: string
  result: AddressQueryResult
  refusalId?: ETranslations
}): AddressInputValue {
  // A result without a status counts as unknown and is refused, so a missing verdict doesn't pass
  // as valid.
  const { validStatus = 'unknown', problem, namedIn, resolveAddress, isContract, savedTexts } = result
  // Gives both forms of the text: the id for places that can draw links, the plain message for the
  // others.
  const refuse = (translationId: ETranslations): AddressInputValue => {
    const message = appLocale.intl.formatMessage({ id: translationId }, plainLink)
    return { raw, pending: false, validateError: { message, translationId } }
  }
  if (namedIn) return refuse(places[namedIn])
  if (validStatus !== 'valid') {
    return problem
      ? { raw, pending: false, validateError: { message: problem } }
      : refuse(problems[validStatus])
  }
  // Comes after validity, so a mistyped address is reported as invalid and not as one that isn't
  // allowed.
  if (refusalId && !isAllowed(result)) return refuse(refusalId)
  // `raw` stays as typed, while the address to use is trimmed: ' abc ' gives 'abc', unless a name
  // was resolved, whose address goes first.
  return {
    raw,
    resolved: resolveAddress ?? raw.trim(),
    pending: false,
    isContract,
    ...(savedTexts && { savedTexts }),
  }
}

/** Where a text can't lead on. */
const writePlain = (parts: unknown[]) => parts.join('')
/**
 * `refuse` reads this only when called, after the module has loaded, so it may stand below. The
 * parts 'my ' and 'accounts' of a link become 'my accounts'.
 */
const plainLink = {
  to_edit_address_book_page: writePlain,
  to_address_book: writePlain,
  to_accounts: writePlain,
}
