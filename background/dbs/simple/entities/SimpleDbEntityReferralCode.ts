/*
 * Keeps the referral data in one stored record: the own code, a record for each bound wallet, the
 * post configuration and an invitation. Each setter passes a function that spreads the current
 * record and replaces one field, so that the others survive. The invitation can be read without
 * using it up, or taken, which reads and clears it within one update.
 */
import type { ReferralPostConfig, WalletReferralRecord } from '@shared/types/referral'
import { backgroundMethod } from '../../../api/backgroundMethod'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

type ReferralCodes = {
  myReferralCode?: string
  wallets?: Record<string, WalletReferralRecord>
  postConfig?: ReferralPostConfig
  /** The code of a link that was opened, until the user has seen it. */
  invitation?: string
}

/** The member's own code, and which wallets are bound to somebody else's. */
export class SimpleDbEntityReferralCode extends SimpleDbEntityBase<ReferralCodes> {
  readonly entityName = simpleDbEntityNames.referralCode
  override readonly enableCache = true

  async getMyReferralCode(): Promise<string | undefined> {
    return (await this.getRawData())?.myReferralCode
  }

  async updateMyReferralCode(myReferralCode: string): Promise<void> {
    await this.setRawData((current) => ({ ...current, myReferralCode }))
  }

  async getPostConfig(): Promise<ReferralPostConfig | undefined> {
    return (await this.getRawData())?.postConfig
  }

  async savePostConfig(postConfig: ReferralPostConfig): Promise<void> {
    await this.setRawData((current) => ({ ...current, postConfig }))
  }

  async getWalletReferralCode({ walletId }: { walletId: string }): Promise<WalletReferralRecord | undefined> {
    return (await this.getRawData())?.wallets?.[walletId]
  }

  @backgroundMethod()
  async setWalletReferralCode({
    walletId,
    referralCodeInfo,
  }: {
    walletId: string
    referralCodeInfo: WalletReferralRecord
  }): Promise<void> {
    // Spreads on two levels: the outer one keeps the other fields, the inner one the other
    // wallets. Spreading undefined adds nothing, so the first wallet needs no case of its own.
    await this.setRawData((current) => ({
      ...current,
      wallets: { ...current?.wallets, [walletId]: referralCodeInfo },
    }))
  }

  @backgroundMethod()
  async getInvitation(): Promise<string | undefined> {
    return (await this.getRawData())?.invitation
  }

  @backgroundMethod()
  async setInvitation(invitation: string): Promise<void> {
    await this.setRawData((current) => ({ ...current, invitation }))
  }

  /** Of all who ask at once, one gets it. */
  @backgroundMethod()
  async takeInvitation(): Promise<string | undefined> {
    // Filled inside the updater and not by a read before it: between a separate read and the
    // clearing, a second caller could see the same invitation.
    let taken: string | undefined
    await this.setRawData((current) => {
      taken = current?.invitation
      return { ...current, invitation: undefined }
    })
    return taken
  }
}
