/** How far a site can be trusted. */
export enum EHostSecurityLevel {
  High = 'high',
  Medium = 'medium',
  /** Known, and known to be safe. */
  Security = 'security',
  Unknown = 'unknown',
}
