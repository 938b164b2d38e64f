import { useAppRoute } from '@kit/hooks/useAppRoute'
import type { EModalSignatureConfirmRoutes, ModalSignatureConfirmParamList } from '@shared/routes'
import { LnurlPayout } from '../lnurl/LnurlPayout'

export default function LnurlWithdraw() {
  const { params } = useAppRoute<ModalSignatureConfirmParamList, EModalSignatureConfirmRoutes.LnurlWithdraw>()
  return 'isSendFlow' in params && <LnurlPayout request={params} />
}
