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
  const { validStatus = 'unknown', problem, resolveAddress, isContract, savedTexts } = result
  const refuse = (translationId: ETranslations): AddressInputValue => {
    const message = appLocale.intl.formatMessage({ id: translationId }, plainLink)
    return { raw, pending: false, validateError: { message, translationId } }
  }
  if (validStatus !== 'valid') {
    return problem
      ? { raw, pending: false, validateError: { message: problem } }
      : refuse(problems[validStatus])
  }
  if (refusalId && !isAllowed(result)) return refuse(refusalId)
  return {
    raw,
    resolved: resolveAddress ?? raw.trim(),
    pending: false,
    isContract,
    ...(savedTexts && { savedTexts }),
  }
}

/** Where a text can't lead on. */
const plainLink = { to_edit_address_book_page: (parts: unknown[]) => parts.join('') }
