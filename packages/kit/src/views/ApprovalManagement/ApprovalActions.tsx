/*
 * Draws the footer shared by the approval list and the details of one contract: a box that selects
 * everything, a confirm button and a cancel button. It holds no selection itself; the page passes
 * in the state and the handlers, and the mode flags only change the label and the moment at which
 * confirming is possible.
 */
import { memo } from 'react'
import { useIntl } from 'react-intl'
import { Checkbox, Page, type CheckedState } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

type ApprovalActionsProps = {
  /** The choice goes back to the page before, also an empty one. */
  isSelectMode?: boolean
  /**
   * Puts the verb and the count on the confirm button, as in "Revoke (3)"; otherwise it reads as a
   * plain continue.
   */
  isBulkRevokeMode?: boolean
  isSelectAll: CheckedState
  setIsSelectAll: (isSelectAll: boolean) => void
  /**
   * Zero disables confirming, except in select mode, where clearing a selection is a valid answer.
   */
  selectedCount: number
  /**
   * While true, both buttons are disabled and the confirm button shows a spinner, so the work can
   * be neither started twice nor cancelled halfway.
   */
  isBuildingRevokeTxs: boolean
  onConfirm: () => unknown
  onCancel: () => unknown
  onCancelText?: string
}

/** The footer of pages on which approvals are selected. */
export const ApprovalActions = memo(function ApprovalActions(props: ApprovalActionsProps) {
  const { isSelectMode, isBulkRevokeMode, isSelectAll, setIsSelectAll, selectedCount, ...others } = props
  const { isBuildingRevokeTxs, onConfirm, onCancel, onCancelText } = others
  const { formatMessage } = useIntl()
  return (
    <Page.Footer>
      <Page.FooterActions
        onConfirmText={
          isBulkRevokeMode
            ? `${formatMessage({ id: ETranslations.global_revoke })} (${selectedCount})`
            : formatMessage({ id: ETranslations.global_continue })
        }
        onConfirm={onConfirm}
        confirmButtonProps={{
          disabled: isBuildingRevokeTxs || (selectedCount === 0 && !isSelectMode),
          loading: isBuildingRevokeTxs,
        }}
        onCancelText={onCancelText}
        onCancel={onCancel}
        cancelButtonProps={{ disabled: isBuildingRevokeTxs }}
      >
        <Checkbox
          value={isSelectAll}
          onChange={setIsSelectAll}
          label={formatMessage({ id: ETranslations.global_select_all })}
        />
      </Page.FooterActions>
    </Page.Footer>
  )
})
