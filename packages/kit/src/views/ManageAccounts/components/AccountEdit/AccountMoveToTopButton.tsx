/*
 * Offers a menu item that puts an account at the head of its list, by asking the account service
 * to place it relative to the entry that is first now. Indexed accounts and accounts that stand by
 * themselves go through different service calls, and the indexed one wins if both are given.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { ActionList } from '@components/index'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DBAccount } from '@shared/types/dbAccount'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'

type AccountMoveToTopButtonProps = {
  indexedAccount?: DBIndexedAccount
  account?: DBAccount
  /** Of the list, which can't go any higher. */
  first: { id: string }
  onClose: () => void
}

export function AccountMoveToTopButton({
  indexedAccount,
  account,
  first,
  onClose,
}: AccountMoveToTopButtonProps) {
  const intl = useIntl()
  const { serviceAccount } = backgroundApiProxy
  const id = (indexedAccount ?? account)?.id ?? ''
  // The first entry gets no item, as it would be both the target and the end of the same move.
  if (id === first.id) return null
  const move = () =>
    indexedAccount
      ? serviceAccount.insertIndexedAccountOrder({
          targetIndexedAccountId: id,
          endIndexedAccountId: first.id,
          emitEvent: true,
        })
      : serviceAccount.insertAccountOrder({ targetAccountId: id, endAccountId: first.id, emitEvent: true })
  return (
    <ActionList.Item
      icon="AlignTopOutline"
      label={intl.formatMessage({ id: ETranslations.market_move_to_top })}
      onClose={onClose}
      onPress={() => tryWithToast(move)}
    />
  )
}
