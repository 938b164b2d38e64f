/*
 * Shows a login request taken from the route's params or, failing that, handed over by the dapp
 * wrapper.
 */
import { withDappRequest } from '@kit/components/DappRequest/withDappRequest'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import type {
  EModalSignatureConfirmRoutes,
  LnurlAuthParams,
  ModalSignatureConfirmParamList,
} from '@shared/routes'
import { LnurlLogin } from '../lnurl/LnurlLogin'

const SiteAuth = withDappRequest<Omit<LnurlAuthParams, 'isSendFlow'>>(LnurlLogin)

export default function LnurlAuth() {
  const { params } = useAppRoute<ModalSignatureConfirmParamList, EModalSignatureConfirmRoutes.LnurlAuth>()
  // The key's presence decides, not its value: isSendFlow set to false still renders from params.
  return 'isSendFlow' in params ? <LnurlLogin request={params} /> : <SiteAuth />
}
