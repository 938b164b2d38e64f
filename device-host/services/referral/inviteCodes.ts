/*
 * Lists a member's invite codes, adds new ones and changes their notes. Listing and adding
 * describe a code in the same way, and a note is checked before the book is changed.
 */
import { INVITE_NOTE_LENGTH } from '@shared/endpoints/INVITE_NOTE_LENGTH'
import type { InviteCode, InviteCodeList } from '@shared/types/referral'
import { readText } from '../../readFields'
import { refuse } from '../wallet/readInput'
import { linkTo } from './describeSummary'
import { groupBy, sumOf } from './listRecords'
import type { MemberRequest } from './openMemberRequest'
import { ownerOf, type CodeRecord, type Reward } from './openReferralBook'

const describeCode = (request: MemberRequest, record: CodeRecord, rewards: Reward[] = []): InviteCode => ({
  code: record.code,
  note: record.note,
  salesOrders: 0,
  onchainWallets: record.wallets.length,
  cumulativeRewardsFiatValue: request.inCurrency(sumOf(rewards)),
  createdAt: new Date(record.createdAt).toISOString(),
  inviteUrl: linkTo(record.code, request),
})

export const listInviteCodes = async (request: MemberRequest): Promise<InviteCodeList> => {
  const { pages, userId } = request
  const groups = groupBy(pages.listRewards(ownerOf.member(userId)), ({ code }) => code)
  // All rewards in a group have the same code, so the first one names it. A code without rewards
  // is missing here and gets the empty list that describeCode falls back on.
  const rewards = new Map(groups.map((group) => [group[0].code, group]))
  return {
    items: pages.listCodes(userId).map((record) => describeCode(request, record, rewards.get(record.code))),
  }
}

/**
 * A note left out counts as empty, so an update without one clears the old note. One of exactly
 * the permitted length still passes.
 */
const readNote = ({ context: { input } }: MemberRequest): string => {
  const note = input.note === undefined ? '' : readText(input, 'note')
  return note.length > INVITE_NOTE_LENGTH
    ? refuse(`A note has at most ${INVITE_NOTE_LENGTH} characters`)
    : note
}

export const createInviteCode = async (request: MemberRequest): Promise<InviteCode> => {
  const note = readNote(request)
  // The code just made has no rewards yet, so none are looked up.
  return describeCode(request, await request.book.change(({ addCode }) => addCode(request.userId, note)))
}

export const updateInviteCodeNote = async (request: MemberRequest): Promise<Record<string, never>> => {
  const note = readNote(request)
  await request.book.change(({ codes }) => {
    // Owner and record are read inside the change that writes them. An unknown code gives no
    // record and is refused in the same words as somebody else's.
    const record = codes.get(readText(request.context.input, 'code'))
    if (record?.userId !== request.userId) return refuse('This code belongs to somebody else')
    // The rest of the record is copied, or the code would lose its wallets and its owner.
    return codes.putSync(record.code, { ...record, note })
  })
  return {}
}
