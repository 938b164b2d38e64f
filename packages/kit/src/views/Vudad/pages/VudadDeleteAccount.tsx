/*
 * Shows the notes on deleting an account and, to a member who is logged in, a footer whose button
 * starts the deletion. The footer is placed outside MemberOnly, directly in the page, and so needs
 * a check of its own. tryWithToast takes care of a deletion that fails.
 */
import { useIntl } from 'react-intl'
import { Page } from '@components/index'
import { ReadFooter } from '@kit/components/ReadFooter/ReadFooter'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import { DeletionNotes } from '../account/DeletionNotes'
import { MemberOnly } from '../account/MemberOnly'
import { useDeleteAccount } from '../account/useDeleteAccount'
import { useVudadAuthV2 } from '../login/useVudadAuthV2'

export default function VudadDeleteAccount() {
  const { formatMessage } = useIntl()
  const { isLoggedIn } = useVudadAuthV2()
  const handleDeleteAccount = useDeleteAccount()
  // Used twice, as the page's title and as the text on the confirm button.
  const title = formatMessage({ id: ETranslations.vudad_delete_account })
  return (
    <Page scrollEnabled>
      <Page.Header title={title} />
      <Page.Body px="$5" py="$4">
        <MemberOnly>
          <DeletionNotes />
        </MemberOnly>
      </Page.Body>
      {isLoggedIn && (
        <ReadFooter
          onConfirmText={title}
          confirmButtonProps={{ variant: 'destructive' }}
          onConfirm={() => tryWithToast(handleDeleteAccount)}
        />
      )}
    </Page>
  )
}
