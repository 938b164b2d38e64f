import { useCallback, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { exportCSV } from '@kit/utils/exportCSV'
import { KelvraError } from '@shared/errors'
import type { ExportInvitesRequest } from '@shared/types/referral'
import { nameExport } from './nameExport'

/** The last part of the server's name: with the others, the file could lie anywhere. */
async function exportInvites(request: ExportInvitesRequest): Promise<boolean> {
  const { data, filename } = await backgroundApiProxy.serviceReferralCode.exportInviteData(request)
  if (!data) throw new KelvraError('No data to export')
  const fileName = nameExport({ ...request, proposed: filename, now: new Date() })
  return (await exportCSV({ data, fileName })) !== 'dismissed'
}

/** Answers whether the file was handed over: the user may close the share sheet. Rejects when it fails. */
export function useExportInviteData() {
  const [isExporting, setIsExporting] = useState(false)
  const exportInviteData = useCallback(async (request: ExportInvitesRequest) => {
    setIsExporting(true)
    try {
      return await exportInvites(request)
    } finally {
      setIsExporting(false)
    }
  }, [])
  return { exportInviteData, isExporting }
}
