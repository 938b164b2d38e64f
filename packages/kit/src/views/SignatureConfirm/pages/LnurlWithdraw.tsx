/*
 * Picks the source of a withdrawal request, then shows it with the same component in both cases.
 */
import { withDappRequest } from '@kit/components/DappRequest/withDappRequest'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import type {
  EModalSignatureConfirmRoutes,
  LnurlWithdrawParams,
  ModalSignatureConfirmParamList,
} from '@shared/routes'
import { LnurlPayout } from '../lnurl/LnurlPayout'

/**
 * Built once at module level; wrapping inside the page would make a new component type, and
 * remount it, on each render.
 */
const SiteWithdraw = withDappRequest<Omit<LnurlWithdrawParams, 'isSendFlow'>>(LnurlPayout)

export default function LnurlWithdraw() {
  const { params } = useAppRoute<ModalSignatureConfirmParamList, EModalSignatureConfirmRoutes.LnurlWithdraw>()
  return 'isSendFlow' in params ? <LnurlPayout request={params} /> : <SiteWithdraw />
}
