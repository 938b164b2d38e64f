/*
 * Describes the old database to the object database port: its name, its version and the fields of
 * each store. The record types separate what is read from what is stored, and `satisfies` holds
 * each schema against the stored form. `v4DbOptions` joins it all and is what the hubs and the
 * sample writer use to find, open or remove the database.
 */
import type { ObjectDatabaseOptions, StoreSchema } from '@platform/ports/objectDatabase'
import type {
  V4DBAccount,
  V4DBAccountDerivation,
  V4DBContext,
  V4DBCredential,
  V4DBDevice,
  V4DBNetwork,
  V4DBToken,
  V4DBWallet,
} from '@shared/types/v4Records'

/**
 * Must stay the name under which the old data was stored, or the database would not be found.
 */
export const V4_NATIVE_DB_NAME = 'Kelvra'
export const V4_NATIVE_DB_VERSION = 19

/** What is read of each store. */
export type V4DbRecords = {
  Account: V4DBAccount
  Wallet: V4DBWallet
  Device: V4DBDevice
  Context: V4DBContext
  Credential: V4DBCredential
  AccountDerivation: V4DBAccountDerivation
  Network: V4DBNetwork
}

/**
 * `Token` isn't among these names, so code typed by them can't ask for that store.
 */
export type EV4LocalDBStoreNames = keyof V4DbRecords

/** What lies in it. */
export type V4StoredRecords = Omit<V4DbRecords, 'Network'> & {
  /**
   * `preset` is stored but is no part of the type that readers get.
   */
  Network: V4DBNetwork & { preset: boolean }
  /**
   * The field is taken out before it is added again, as an intersection alone would keep the
   * demands of `V4DBToken` on it.
   */
  Token: Omit<V4DBToken, 'logoURI'> & { logoURI?: string }
}

/**
 * `as const` keeps the literal 'text' in these shared descriptions. Widened to `string`, it would
 * no longer match one particular field type.
 */
const text = { type: 'text' } as const
const optionalText = { type: 'text', optional: true } as const
const integer = { type: 'integer' } as const
/**
 * Not optional: a record that was given no value has `false`, so readers needn't handle a missing
 * one.
 */
const falseByDefault = { type: 'boolean', default: false } as const
const textList = { type: 'textList' } as const

/**
 * A store added to `V4DbRecords` without an entry here doesn't compile. The entries are checked
 * against the stored records and not against the read ones, which is why `Network` describes
 * `preset`, too.
 */
const v4nativeDBSchemasMap = {
  Account: {
    fields: {
      id: text,
      name: text,
      type: text,
      coinType: text,
      path: text,
      template: optionalText,
      address: text,
      pub: optionalText,
      xpub: optionalText,
    },
  },
  Wallet: {
    fields: {
      id: text,
      name: text,
      avatar: optionalText,
      type: text,
      backuped: falseByDefault,
      accounts: textList,
      nextAccountIds: { type: 'integerDictionary' },
      associatedDevice: optionalText,
      deviceType: optionalText,
      passphraseState: optionalText,
    },
  },
  Device: {
    fields: {
      id: text,
      name: text,
      mac: text,
      uuid: text,
      deviceId: text,
      deviceType: text,
      features: text,
      payloadJson: text,
      createdAt: integer,
      updatedAt: integer,
    },
  },
  Context: {
    fields: {
      id: text,
      nextHD: integer,
      verifyString: text,
      networkOrderChanged: falseByDefault,
      pendingWallets: textList,
      backupUUID: { type: 'text', default: '' },
    },
  },
  Credential: { fields: { id: text, credential: text } },
  AccountDerivation: { fields: { id: text, walletId: text, template: text, accounts: textList } },
  Network: {
    fields: {
      id: text,
      name: text,
      impl: text,
      symbol: text,
      logoURI: optionalText,
      enabled: falseByDefault,
      preset: falseByDefault,
      feeSymbol: text,
      decimals: integer,
      feeDecimals: integer,
      balance2FeeDecimals: integer,
      rpcURL: text,
      position: integer,
      curve: optionalText,
      explorerURL: optionalText,
    },
  },
} satisfies { [Name in EV4LocalDBStoreNames]: StoreSchema<V4StoredRecords[Name]> }

/** Nobody reads them, but the file holds them. */
const v4nativeDBSchemasExtra = {
  Token: {
    fields: {
      id: text,
      name: text,
      networkId: text,
      tokenIdOnNetwork: text,
      symbol: text,
      decimals: integer,
      logoURI: optionalText,
    },
  },
} satisfies { Token: StoreSchema<V4StoredRecords['Token']> }

/**
 * Both maps go in, since the description covers what the database holds and not only what is read
 * of it.
 */
export const v4DbOptions: ObjectDatabaseOptions<V4StoredRecords> = {
  name: V4_NATIVE_DB_NAME,
  version: V4_NATIVE_DB_VERSION,
  stores: { ...v4nativeDBSchemasMap, ...v4nativeDBSchemasExtra },
}
