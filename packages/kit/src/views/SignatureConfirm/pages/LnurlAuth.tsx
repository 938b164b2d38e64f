import { useAppRoute } from '@kit/hooks/useAppRoute'
import type { EModalSignatureConfirmRoutes, ModalSignatureConfirmParamList } from '@shared/routes'
import { LnurlLogin } from '../lnurl/LnurlLogin'

export default function LnurlAuth() {
  const { params } = useAppRoute<ModalSignatureConfirmParamList, EModalSignatureConfirmRoutes.LnurlAuth>()
  return 'isSendFlow' in params && <LnurlLogin request={params} />
}
