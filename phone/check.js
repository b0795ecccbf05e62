// Fails when the generated projects lack what the plugins ask for in their manifests and READMEs.
import { existsSync, readFileSync, readdirSync } from 'node:fs';
import { join } from 'node:path';

/**
 * A missing file counts as empty, so what should be in it is reported as lacking. Only the JSON
 * files must exist, since parsing an empty text throws.
 */
const read = file => (existsSync(file) ? readFileSync(file, 'utf8') : '');
/**
 * The pattern needs the `g` flag and one group that holds a number. Without a match the result is
 * 0, so a plugin that names no version asks for nothing.
 */
const highest = (text, pattern) => Math.max(0, ...[...text.matchAll(pattern)].map(([, version]) => +version));

/**
 * These keys are passed over when a README names them. The permissions in the plugins' manifests
 * are held against `addedByPlugins` instead.
 */
const notNeeded = [
  // Entries are added in the system's own form.
  'android.permission.READ_CALENDAR',
  'android.permission.WRITE_CALENDAR',
  'NSCalendarsFullAccessUsageDescription',
  'NSRemindersUsageDescription',
  'NSRemindersFullAccessUsageDescription',
  // The camera roll is read on iOS only.
  'android.permission.READ_MEDIA_IMAGES',
  'android.permission.READ_MEDIA_VIDEO',
];

/** What the plugins' own manifests may add to the app's permissions. `configure.js` removes the others. */
const addedByPlugins = ['ACCESS_NETWORK_STATE', 'NFC', 'POST_NOTIFICATIONS', 'VIBRATE', 'WAKE_LOCK'];

const manifest = read('android/app/src/main/AndroidManifest.xml');
const infoPlist = read('ios/App/App/Info.plist');
/**
 * Searched as one text: a key counts as given whichever of the three files has it.
 */
const given = manifest + infoPlist + read('ios/App/App/PrivacyInfo.xcprivacy');
const oldestAndroid = highest(read('android/variables.gradle'), /minSdkVersion = (\d+)/g);
const kotlin = /kotlin_version = '([\d.]+)'/.exec(read('android/variables.gradle'))?.[1] ?? '0';
const hasPushes = read('android/app/src/main/assets/capacitor.plugins.json').includes('"@capacitor/push-notifications"');
const oldestIos = highest(read('ios/App/App.xcodeproj/project.pbxproj'), /IPHONEOS_DEPLOYMENT_TARGET = (\d+)/g);

/**
 * A set, because one file can name the same app several times.
 */
const problems = new Set();
const { dependencies } = JSON.parse(read('package.json'));
for (const name of Object.keys(dependencies)) {
  const folder = join('node_modules', name);
  // Only packages with a `capacitor` field are plugins.
  if (!JSON.parse(read(join(folder, 'package.json'))).capacitor) continue;

  // Takes the default after the colon: `hasProperty(...) ? ... : 23` gives 23.
  const android = highest(read(join(folder, 'android/build.gradle')), /minSdkVersion.*: (\d+)/g);
  if (android > oldestAndroid) problems.add(`${name} needs minSdkVersion ${android}.`);
  const ownKotlin = /kotlin_version = .*'([\d.]+)'/.exec(read(join(folder, 'android/build.gradle')))?.[1] ?? '0';
  // Compares the parts as numbers, so that 1.9.25 is older than 1.10.0. As plain text it would be
  // newer.
  if (ownKotlin.localeCompare(kotlin, 'en', { numeric: true }) > 0) problems.add(`${name} needs Kotlin ${ownKotlin}.`);
  const ios = highest(read(join(folder, 'Package.swift')), /\.iOS\(\.v(\d+)/g);
  if (ios > oldestIos) problems.add(`${name} needs iOS ${ios}.`);

  const ownManifest = read(join(folder, 'android/src/main/AndroidManifest.xml'));
  const asked = read(join(folder, 'README.md')).match(
    /\b(NS\w+|NFC\w+)UsageDescription|NSPrivacyAccessedAPICategory\w+|android\.permission\.\w+/g,
  );
  // The plugin's own manifest counts too, as the build merges it into the app's. Without a match
  // `asked` is null, which makes an empty set.
  for (const key of new Set(asked))
    if (!(given + ownManifest).includes(key) && !notNeeded.includes(key)) problems.add(`${name} needs ${key}.`);
  // The opposite check: a permission that comes along with a plugin must be in the list, or the
  // app's manifest must remove it by `tools:node="remove"`.
  for (const [, permission] of ownManifest.matchAll(/<uses-permission [^>]*"android\.permission\.(\w+)"/g))
    if (!addedByPlugins.includes(permission) && !new RegExp(`\\.${permission}"[^>]*tools:node="remove"`).test(manifest))
      problems.add(`${name} adds the permission ${permission}, which the app does not use.`);
}

// Phones tell whether another app is installed only if the project names it.
for (const file of readdirSync('src', { recursive: true }).filter(file => file.endsWith('.ts'))) {
  const source = read(join('src', file));
  for (const [, app] of source.matchAll(/'(com\.[a-z.]+|(?!https?:)[a-z]+(?=:\/\/'))/g))
    if (!manifest.includes(`<package android:name="${app}"`) && !infoPlist.includes(`<string>${app}</string>`))
      problems.add(`${file} asks for ${app}, which neither project names.`);
}

if (!manifest.includes('android:allowBackup="false"') || !manifest.includes('android:dataExtractionRules="@xml/no_transfer"'))
  problems.add('Backups of an Android phone would hold the access token.');

// Either both are there or neither is.
if (hasPushes !== existsSync('android/app/google-services.json'))
  problems.add('An Android app crashes when it registers for pushes without google-services.json, and gets none without their plugin.');

if (!existsSync('android/app/src/main/res/drawable-night/splash.png')) problems.add('The pictures are missing.');

for (const problem of problems) console.error(problem);
// Setting the code instead of exiting lets all problems be written first.
process.exitCode = problems.size ? 1 : 0;
