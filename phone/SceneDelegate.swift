import AppShortcutsPlugin
import Capacitor
import FBSDKCoreKit
import UIKit
import UserNotifications

class SceneDelegate: UIResponder, UIWindowSceneDelegate {
    var window: UIWindow?

    func scene(_ scene: UIScene, willConnectTo session: UISceneSession, options: UIScene.ConnectionOptions) {
        guard let windowScene = scene as? UIWindowScene else { return }
        let controller = CAPBridgeViewController()
        window = UIWindow(windowScene: windowScene)
        window?.rootViewController = controller
        window?.makeKeyAndVisible()
        SceneDelegateProxy.shared.scene(scene, willConnectTo: session, options: options)
        // The view loads the plugins, which miss what is reported before.
        controller.loadViewIfNeeded()
        if let shortcut = options.shortcutItem {
            report(shortcut)
        }
        // The notification centre reports it too, but only to whoever has listened before the launch ended.
        if let response = options.notificationResponse {
            controller.bridge?.notificationRouter.userNotificationCenter(.current(), didReceive: response) {}
        }
    }

    func windowScene(
        _ windowScene: UIWindowScene,
        performActionFor shortcut: UIApplicationShortcutItem,
        completionHandler: @escaping (Bool) -> Void
    ) {
        report(shortcut)
        completionHandler(true)
    }

    // The Facebook sign-in returns through a link, too.
    func scene(_ scene: UIScene, openURLContexts contexts: Set<UIOpenURLContext>) {
        if let url = contexts.first?.url,
           ApplicationDelegate.shared.application(UIApplication.shared, open: url, sourceApplication: nil, annotation: nil) {
            return
        }
        SceneDelegateProxy.shared.scene(scene, openURLContexts: contexts)
    }

    func scene(_ scene: UIScene, continue userActivity: NSUserActivity) {
        SceneDelegateProxy.shared.scene(scene, continue: userActivity)
    }

    private func report(_ shortcut: UIApplicationShortcutItem) {
        NotificationCenter.default.post(
            name: NSNotification.Name(AppShortcutsPlugin.notificationName),
            object: nil,
            userInfo: [AppShortcutsPlugin.userInfoShortcutItemKey: shortcut]
        )
    }
}
