import { LocalDbDemoBase } from './demo/LocalDbDemoBase'

/** All operations of the database. Each concern's class adds its own to those of the one before. */
export class LocalDbBase extends LocalDbDemoBase {}
