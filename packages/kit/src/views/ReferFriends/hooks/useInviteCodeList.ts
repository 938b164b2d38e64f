import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import type { InviteCodeList } from '@shared/types/referral'

const pollingInterval = 60_000

const readTime = (date: string) => Date.parse(date) || 0

/** The oldest code first; those without a date before them. */
const sortCodes = (list: InviteCodeList): InviteCodeList => ({
  ...list,
  items: (list.items ?? []).toSorted((a, b) => readTime(a.createdAt) - readTime(b.createdAt)),
})

/** The member's codes, kept up to date. */
export function useInviteCodeList() {
  const { result, isLoading, run } = usePromiseResult(
    async () => {
      const list = await backgroundApiProxy.serviceReferralCode.getInviteCodeList()
      return list && sortCodes(list)
    },
    [],
    { watchLoading: true, pollingInterval },
  )
  return { codeListData: result, isLoading, refetch: run }
}
