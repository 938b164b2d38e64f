import { memo } from 'react'
import { SizableText } from '@components/index'
import { writeApprovalTime } from './writeApprovalTime'

export const ApprovalTimeView = memo(function ApprovalTimeView({ approvalTime }: { approvalTime: number }) {
  return (
    <SizableText size="$bodySm" color="$textSubdued" numberOfLines={1}>
      {writeApprovalTime(approvalTime)}
    </SizableText>
  )
})
