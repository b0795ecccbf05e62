export interface SettingOption<V> {
  value: V;
  text: string;
}

/** Compares as texts: a value may have been stored as 10 or as "10". */
export function findOption<V>(options: readonly SettingOption<V>[], value: unknown): SettingOption<V> | undefined {
  return options.find(option => String(option.value) === String(value));
}
