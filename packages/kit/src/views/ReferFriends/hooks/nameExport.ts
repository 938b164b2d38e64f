import type { ExportInvitesRequest } from '@shared/types/referral'

const two = (part: number) => String(part).padStart(2, '0')

/** What a server proposes is a path that it chose: only its last part may name the file. */
export function nameExport({
  subject,
  timeRange,
  proposed = '',
  now,
}: Pick<ExportInvitesRequest, 'subject' | 'timeRange'> & { proposed?: string; now: Date }): string {
  const name = proposed.split(/[/\\]/).at(-1)?.trim() ?? ''
  if (name && !/^\.+$/.test(name)) return name
  const date = [now.getFullYear(), two(now.getMonth() + 1), two(now.getDate())].join('')
  const time = [now.getHours(), now.getMinutes(), now.getSeconds()].map(two).join('')
  return `invite_data_${subject}_${timeRange}_${date}_${time}.csv`
}
