/*
 * Describes each store and its fields to the database, and lets the compiler hold this against the
 * record types. FieldType turns the type of a value into the schema types that may hold it, and
 * LocalDbSchemas applies that to each field of each record. The constants are shared descriptions
 * from which the table is built. openLocalDatabase hands the table over together with the version
 * number.
 */
import type { FieldSchema } from '@platform/ports/objectDatabase'
import type { LocalDbRecords } from './LocalDbRecords'

/**
 * A number leaves the choice between integer and float to whoever writes the schema, so the
 * compiler won't notice a fractional field declared as integer. A type that fits none of the
 * conditions ends up as integerDictionary, so a field of a new shape needs its own branch here
 * first.
 */
type FieldType<Value> = Value extends string
  ? 'text'
  : Value extends number
    ? 'integer' | 'float'
    : Value extends boolean
      ? 'boolean'
      : Value extends string[]
        ? 'textList' | 'optionalTextList'
        : Value extends Record<string, string>
          ? 'textDictionary'
          : 'integerDictionary'

type LocalDbSchemas = {
  [Name in keyof LocalDbRecords]: {
    /**
     * Marks the stores that are read through readArchive. It has to agree with
     * storeNameSupportCreatedAt, by which LocalDbStorageBase chooses how to read; the compiler
     * doesn't compare the two.
     */
    isArchive?: boolean
    fields: {
      /**
       * The -? asks for an entry even where the record's field is optional, so a field added to a
       * record type can't be forgotten here.
       */
      [Field in keyof LocalDbRecords[Name]]-?: FieldSchema & {
        /**
         * Without NonNullable the conditions would also run for undefined: an optional string
         * would then allow integerDictionary besides text. Only the type is matched, so whether a
         * field is optional must be kept in step with the record type by hand.
         */
        type: FieldType<NonNullable<LocalDbRecords[Name][Field]>>
      }
    }
  }
}

/**
 * Here and below, as const keeps the literal type: widened to string, it would no longer fit
 * FieldType.
 */
const text = { type: 'text' } as const
const optionalText = { type: 'text', optional: true } as const
const integer = { type: 'integer' } as const
const optionalInteger = { type: 'integer', optional: true } as const
const optionalFloat = { type: 'float', optional: true } as const
const boolean = { type: 'boolean' } as const
const falseByDefault = { type: 'boolean', default: false } as const
/**
 * For the counters of signature records, whose ids start at 1.
 */
const counterFromOne = { type: 'integer', default: 1 } as const
const textList = { type: 'textList' } as const
const textDictionary = { type: 'textDictionary' } as const
const integerDictionary = { type: 'integerDictionary' } as const

/** What the database accepts. A change needs a new version and the way there from the one before. */
export const localDbSchemas: LocalDbSchemas = {
  Context: {
    fields: {
      id: text,
      nextHD: integer,
      nextWalletNo: integer,
      verifyString: text,
      networkOrderChanged: falseByDefault,
      backupUUID: { type: 'text', default: '' },
      nextSignatureMessageId: counterFromOne,
      nextSignatureTransactionId: counterFromOne,
      nextConnectedSiteId: counterFromOne,
    },
  },
  Credential: { fields: { id: text, credential: text } },
  Wallet: {
    fields: {
      id: text,
      name: text,
      avatar: optionalText,
      type: text,
      backuped: falseByDefault,
      accounts: { type: 'optionalTextList' },
      walletNo: integer,
      walletOrderSaved: optionalFloat,
      nextIds: integerDictionary,
      associatedDevice: optionalText,
      isTemp: falseByDefault,
      isMocked: falseByDefault,
      passphraseState: optionalText,
      firstEvmAddress: optionalText,
      hash: optionalText,
      xfp: optionalText,
      airGapAccountsInfoRaw: optionalText,
      deprecated: falseByDefault,
    },
  },
  Account: {
    fields: {
      id: text,
      name: text,
      type: text,
      path: text,
      relPath: optionalText,
      template: optionalText,
      pathIndex: optionalInteger,
      indexedAccountId: optionalText,
      coinType: text,
      impl: text,
      pub: text,
      address: text,
      addresses: textDictionary,
      xpub: optionalText,
      xpubSegwit: optionalText,
      createAtNetwork: optionalText,
      networks: textList,
      connectionInfoRaw: optionalText,
      connectedAddresses: textDictionary,
      selectedAddress: integerDictionary,
      accountOrderSaved: optionalFloat,
    },
  },
  AccountDerivation: { fields: { id: text, walletId: text, template: text, accounts: textList } },
  IndexedAccount: {
    fields: {
      id: text,
      idHash: text,
      walletId: text,
      name: text,
      index: integer,
      orderSaved: optionalFloat,
    },
  },
  Device: {
    fields: {
      id: text,
      name: text,
      connectId: text,
      uuid: text,
      deviceId: text,
      deviceType: text,
      settingsRaw: text,
      features: text,
      createdAt: integer,
      updatedAt: integer,
      verifiedAtVersion: optionalText,
      usbConnectId: optionalText,
      bleConnectId: optionalText,
    },
  },
  Address: { fields: { id: text, wallets: textDictionary } },
  SignedMessage: {
    isArchive: true,
    fields: {
      id: text,
      networkId: text,
      title: text,
      address: text,
      contentType: text,
      message: text,
      createdAt: integer,
    },
  },
  SignedTransaction: {
    isArchive: true,
    fields: {
      id: text,
      networkId: text,
      title: text,
      address: text,
      dataStringify: text,
      hash: text,
      createdAt: integer,
    },
  },
  ConnectedSite: {
    isArchive: true,
    fields: { id: text, url: text, networkIds: textList, addresses: textList, createdAt: integer },
  },
  CloudSyncItem: {
    fields: {
      id: text,
      rawKey: text,
      rawData: optionalText,
      dataType: text,
      data: optionalText,
      dataTime: optionalInteger,
      changedAt: optionalInteger,
      isDeleted: boolean,
      pwdHash: text,
      localSceneUpdated: boolean,
      serverUploaded: boolean,
    },
  },
  HardwareHomeScreen: {
    fields: { id: text, deviceId: text, imgBase64: text, name: text, createdAt: integer },
  },
}
