/*
 * Wraps a dialog in a promise, so that a caller can await the user. The texts come through the
 * `intl` handed in, since a plain function can't call a hook for it.
 */
import type { IntlShape } from 'react-intl'
import { Dialog } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

/** Tells how the address book is protected. Resolves when the notice is closed. */
export const showAddressSafeNotificationDialog = ({ intl }: { intl: IntlShape }): Promise<void> =>
  new Promise((resolve) => {
    Dialog.show({
      icon: 'ShieldKeyholeOutline',
      title: intl.formatMessage({ id: ETranslations.address_book_safety_title }),
      description: intl.formatMessage({ id: ETranslations.address_book_safety_desc }),
      showCancelButton: false,
      onConfirmText: intl.formatMessage({ id: ETranslations.global_got_it }),
      // Tied to closing and not to the button, so the caller isn't left waiting when the notice is
      // dismissed another way.
      onClose: () => resolve(),
    })
  })
