/*
 * Turns a site's request into a form with a locked address and a footer to confirm it. The request
 * is split in two: the source feeds the approval and the risk detection, and the rest feeds the
 * state of the form.
 */
import { useIntl } from 'react-intl'
import {
  DAppRequestFooter,
  DAppRequestLayout,
  DappOpenModalPage,
  useDappApproveAction,
  useRiskDetection,
  withDappRequest,
} from '@kit/components/DappRequest'
import { ETranslations } from '@shared/locale/ETranslations'
import { CustomTokenForm } from '../addCustomToken/CustomTokenForm'
import { useCustomToken, type CustomTokenParams } from '../addCustomToken/useCustomToken'

/** A site asks the wallet to show a token. What it is called is what the contract says. */
export default withDappRequest<CustomTokenParams>(function AddCustomTokenFromSite({ request }) {
  const { $sourceInfo, ...asked } = request
  const { formatMessage } = useIntl()
  const dappApprove = useDappApproveAction($sourceInfo)
  const risk = useRiskDetection($sourceInfo)
  // One state serves both the form and the footer. The confirm button is open only while canAdd
  // holds, and the site's request is resolved in the callback given to add, not by the press
  // itself.
  const token = useCustomToken(asked)
  return (
    <DappOpenModalPage dappApprove={dappApprove}>
      <DAppRequestLayout
        title={formatMessage({ id: ETranslations.manage_token_custom_token_button })}
        subtitle={formatMessage({ id: ETranslations.dapp_token_desc })}
        origin={$sourceInfo.origin}
        urlSecurityInfo={risk.urlSecurityInfo}
      >
        <CustomTokenForm {...token} isAddressLocked />
      </DAppRequestLayout>
      <DAppRequestFooter
        {...risk.footer}
        confirmButtonProps={{ disabled: !token.canAdd }}
        onConfirm={(close) => token.add(() => dappApprove.resolve({ close }))}
      />
    </DappOpenModalPage>
  )
})
