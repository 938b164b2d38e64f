/*
 * Gets TON addresses and has a device sign transactions and proofs, with the same firmware ranges
 * and the strict support check for each. An address depends on the kind of wallet as well as on
 * the key, so addresses and proofs share the wallet options, their rules and describeWallet, which
 * turns them into the fields of the device's message. Transactions need no wallet options here and
 * go through the sign method of the base.
 */
import type { MessageOf } from '../../../protocol/messageTable'
import type { VersionRanges } from '../../facts/capabilityRules'
import { AddressMethod } from '../frame/AddressMethod'
import type { Asked, PathItem } from '../frame/BundleMethod'
import { RawTxMethod } from '../frame/RawTxMethod'
import { SignMethod } from '../frame/SignMethod'
import type { ParamRule } from '../frame/validateParams'
import { validateResult } from '../frame/validateResult'

const ranges: VersionRanges = { model_havra: { min: '4.10.0' }, model_tarnel1s: { min: '3.10.0' } }

/** Each key has an address for each kind of wallet. */
type Wallet = {
  /**
   * The types are taken from the message table, so they follow it when the device's message
   * changes.
   */
  walletVersion?: MessageOf<'TonGetAddress'>['wallet_version']
  workchain?: MessageOf<'TonGetAddress'>['workchain']
  walletId?: number
  isBounceable?: boolean
  isTestnetOnly?: boolean
}

const walletRules: readonly ParamRule[] = [
  { name: 'isBounceable', type: 'boolean' },
  { name: 'isTestnetOnly', type: 'boolean' },
  { name: 'walletId', type: 'number' },
]

/**
 * It picks its five fields by name, so callers may hand over an object that holds more. Options
 * left out stay undefined.
 */
const describeWallet = ({ walletVersion, workchain, walletId, isBounceable, isTestnetOnly }: Wallet) => ({
  wallet_version: walletVersion,
  workchain,
  wallet_id: walletId,
  is_bounceable: isBounceable,
  is_testnet_only: isTestnetOnly,
})

type Item = PathItem & Wallet
type Told = { address?: string; publicKey?: string; pub?: string }

export class TonGetAddress extends AddressMethod<Item, Told, 'pub'> {
  /** The owner has to confirm on the device. */
  shouldConfirm = false
  override strictCheckDeviceSupport = true
  /**
   * This has to name the same field as the third type argument above: an address without its key
   * is not a full answer.
   */
  protected override readonly alsoRequired = ['pub'] as const
  protected override readonly itemRules = walletRules
  override getVersionRange = () => ranges

  override init(): void {
    super.init()
    // A bundle with showOnKelvra set on at least one item needs confirming. Without a bundle this
    // stays unset even if the address is to be shown, so the flag tells nothing about a single
    // address.
    this.shouldConfirm = this.hasBundle && this.params.some(({ showOnKelvra }) => showOnKelvra)
  }

  protected async ask({ address_n, show_display, ...wallet }: Asked<Item>) {
    const question = { address_n, show_display, ...describeWallet(wallet) }
    const { message } = await this.typedCall('TonGetAddress', 'TonAddress', question)
    const { address, public_key: pub } = message
    // The one key is given under both publicKey and pub.
    return { publicKey: pub, pub, address }
  }
}

/** The bytes are the cell to sign, with all that it leads to. */
export class TonSignTransaction extends RawTxMethod<{ signature: string }> {
  override strictCheckDeviceSupport = true
  override getVersionRange = () => ranges
  run = () => this.sign('Ton')
}

/** Texts are hex; the time is that of the proof. */
type Proof = { path: string | number[]; appdomain?: string; comment?: string; expireAt?: number }

export class TonSignProof extends SignMethod<Proof & Wallet, { signature: string }> {
  override strictCheckDeviceSupport = true
  protected override readonly rules: readonly ParamRule[] = [
    { name: 'appdomain', type: 'string' },
    { name: 'comment', type: 'string' },
    ...walletRules,
  ]
  override getVersionRange = () => ranges

  async run() {
    // The rest of the payload still holds the path, but describeWallet leaves it out, so the
    // device gets the path only as address_n.
    const { appdomain, comment, expireAt: expire_at, ...wallet } = this.payload
    const question = { address_n: this.address_n, appdomain, comment, expire_at, ...describeWallet(wallet) }
    const { message } = await this.typedCall('TonSignProof', 'TonSignedProof', question)
    validateResult(message, ['signature'])
    return message
  }
}
