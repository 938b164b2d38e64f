/*
 * Hands a site's transaction request to SiteTxConfirmation through the dapp wrapper.
 */
import { withDappRequest } from '@kit/components/DappRequest/withDappRequest'
import { SiteTxConfirmation } from '../confirm/SiteTxConfirmation'

export default withDappRequest(SiteTxConfirmation)
