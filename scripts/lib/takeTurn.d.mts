export declare const takeTurn: () => Promise<() => void>
