// Adds to the generated projects what the app needs beyond Capacitor's templates.
import project from '@trapezedev/project';
import { cpSync, existsSync, readFileSync, writeFileSync } from 'node:fs';
import settings from '../build-settings.json' with { type: 'json' };

const { androidPackage, appVersion, facebookAppId } = settings;
const { FACEBOOK_CLIENT_TOKEN = 'none', APPLE_TEAM = '' } = process.env;
/** Stores want a higher number for each version. */
const versionNumber = appVersion.split('.').reduce((sum, part) => sum * 100 + +part, 0);

function edit(file, changes) {
  let text = readFileSync(file, 'utf8');
  for (const [before, after] of Object.entries(changes)) {
    if (!text.includes(before)) throw new Error(`${file} has no "${before}".`);
    text = text.replace(before, after);
  }
  writeFileSync(file, text);
}

cpSync('phone/drawable', 'android/app/src/main/res/drawable', { recursive: true });
cpSync('phone/no_transfer.xml', 'android/app/src/main/res/xml/no_transfer.xml');
edit(`android/app/src/main/java/${androidPackage.replaceAll('.', '/')}/MainActivity.java`, {
  'import com.getcapacitor.BridgeActivity;\n\npublic class MainActivity extends BridgeActivity {}\n': readFileSync(
    'phone/MainActivity.java',
    'utf8',
  ),
});
if (existsSync('phone/google-services.json')) cpSync('phone/google-services.json', 'android/app/google-services.json');
else {
  // The plugin would crash the app when it registers for pushes.
  const list = 'android/app/src/main/assets/capacitor.plugins.json';
  const plugins = JSON.parse(readFileSync(list, 'utf8')).filter(({ pkg }) => pkg !== '@capacitor/push-notifications');
  writeFileSync(list, JSON.stringify(plugins, null, 2));
}
edit('android/variables.gradle', {
  'minSdkVersion = 24': 'minSdkVersion = 26',
  // Without it each plugin brings a version of its own, and the older ones cannot read what the newer ones compile.
  'ext {\n': "ext {\n    kotlin_version = '2.2.20'\n",
});
edit('android/app/build.gradle', {
  'versionCode 1\n': `versionCode ${versionNumber}\n`,
  'versionName "1.0"': `versionName "${appVersion}"`,
});
const splash = '<item name="android:background">@drawable/splash</item>';
edit('android/app/src/main/res/values/styles.xml', {
  // The app has no dark mode. An old web view leaves the background of the clock and of the buttons to this theme.
  'Theme.AppCompat.DayNight.NoActionBar': 'Theme.AppCompat.Light.NoActionBar',
  [splash]: `${splash}\n        <item name="windowSplashScreenBackground">#000000</item>`,
});

for (const file of ['AppDelegate.swift', 'SceneDelegate.swift', 'PrivacyInfo.xcprivacy']) cpSync(`phone/${file}`, `ios/App/App/${file}`);

const phone = new project.MobileProject('.', { android: { path: 'android' }, ios: { path: 'ios/App' } });
await phone.load();
const { android, ios } = phone;

const manifest = android.getAndroidManifest();
manifest.setAttrs('manifest', { 'xmlns:tools': 'http://schemas.android.com/tools' });
// The access tokens, Facebook's too, stay on this phone. Since Android 12 the first attribute no longer stops a transfer to a new one.
manifest.setAttrs('manifest/application', {
  'android:allowBackup': 'false',
  'android:dataExtractionRules': '@xml/no_transfer',
  'tools:replace': 'android:allowBackup',
});
// The plugin for notifications asks for the last two permissions, to show some at a set time.
manifest.injectFragment(
  'manifest',
  `<uses-permission android:name="android.permission.ACCESS_COARSE_LOCATION" />
   <uses-permission android:name="android.permission.ACCESS_FINE_LOCATION" />
   <uses-permission android:name="android.permission.CAMERA" />
   <uses-permission android:name="android.permission.READ_EXTERNAL_STORAGE" android:maxSdkVersion="32" />
   <uses-permission android:name="android.permission.WRITE_EXTERNAL_STORAGE" android:maxSdkVersion="29" />
   <uses-permission android:name="android.permission.RECEIVE_BOOT_COMPLETED" tools:node="remove" />
   <uses-permission android:name="android.permission.SCHEDULE_EXACT_ALARM" tools:node="remove" />
   <queries>
     <package android:name="com.facebook.katana" />
     <package android:name="com.google.android.apps.maps" />
     <package android:name="com.instagram.android" />
     <package android:name="com.ubercab" />
   </queries>`,
);
manifest.injectFragment(
  'manifest/application/activity',
  `<intent-filter>
     <action android:name="android.intent.action.VIEW" />
     <category android:name="android.intent.category.DEFAULT" />
     <category android:name="android.intent.category.BROWSABLE" />
     <data android:scheme="quorvel" />
   </intent-filter>
   <intent-filter>
     <action android:name="android.nfc.action.NDEF_DISCOVERED" />
     <category android:name="android.intent.category.DEFAULT" />
     <data android:scheme="quorvel" />
   </intent-filter>`,
);
manifest.injectFragment(
  'manifest/application',
  `<meta-data android:name="com.google.firebase.messaging.default_notification_channel_id" android:value="quorvel" />
   <meta-data android:name="com.google.firebase.messaging.default_notification_icon" android:resource="@drawable/notification" />
   <meta-data android:name="com.facebook.sdk.ApplicationId" android:value="fb${facebookAppId}" />
   <meta-data android:name="com.facebook.sdk.ClientToken" android:value="${FACEBOOK_CLIENT_TOKEN}" />`,
);

await ios.setVersion(null, null, appVersion);
await ios.setBuild(null, null, versionNumber);
// What Angular compiles to runs from Safari 16.4 on.
ios.setBuildProperty(null, null, 'IPHONEOS_DEPLOYMENT_TARGET', '16.4');
if (APPLE_TEAM) ios.setBuildProperty(null, null, 'DEVELOPMENT_TEAM', APPLE_TEAM);
await ios.updateInfoPlist(null, null, {
  NSCameraUsageDescription: 'Take photos of your beers and scan their bar codes.',
  NSPhotoLibraryUsageDescription: 'Add photos of your beers to your check-ins.',
  NSPhotoLibraryAddUsageDescription: 'Keep the photos that you take with Quorvel.',
  NSLocationWhenInUseUsageDescription: 'Find beers, venues and breweries near you.',
  NSLocationAlwaysAndWhenInUseUsageDescription: 'Find beers, venues and breweries near you.',
  // Before iOS 17 the calendar's form also offers to invite people.
  NSContactsUsageDescription: 'Invite people to events in your calendar.',
  NSCalendarsUsageDescription: 'Add events to your calendar.',
  NSCalendarsWriteOnlyAccessUsageDescription: 'Add events to your calendar.',
  NFCReaderUsageDescription: 'Read the tags of venues and breweries.',
  CFBundleURLTypes: [{ CFBundleURLSchemes: ['quorvel', `fb${facebookAppId}`] }],
  LSApplicationQueriesSchemes: ['comgooglemaps', 'maps', 'instagram', 'uber', 'fbapi', 'fbauth2', 'fb-messenger-share-api'],
  FacebookAppID: facebookAppId,
  FacebookClientToken: FACEBOOK_CLIENT_TOKEN,
  FacebookDisplayName: 'Quorvel',
});
for (const build of ['Debug', 'Release'])
  await ios.addEntitlements(null, build, {
    'aps-environment': 'development',
    'com.apple.developer.nfc.readersession.formats': ['TAG'],
  });

// The library does not know that privacy manifests are resources.
const xcode = ios.getPbxProject();
const privacy = xcode.addFile('PrivacyInfo.xcprivacy', xcode.findPBXGroupKey({ path: 'App' }), { lastKnownFileType: 'text.xml' });
privacy.uuid = xcode.generateUuid();
xcode.addToPbxBuildFileSection(privacy);
xcode.addToPbxResourcesBuildPhase(privacy);

await phone.commit();
