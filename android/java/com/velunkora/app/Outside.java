package com.velunkora.app;

import android.content.ActivityNotFoundException;
import android.content.ComponentName;
import android.content.Context;
import android.content.Intent;
import android.net.Uri;
import android.provider.Settings;

/** Ways out of the application. Each answers false when nothing on the phone opens what it leads to. */
final class Outside {
    private static final Intent BROWSER =
        new Intent(Intent.ACTION_VIEW, Uri.parse("https:")).addCategory(Intent.CATEGORY_BROWSABLE);

    static boolean open(Context context, String address) {
        Intent opening = new Intent(Intent.ACTION_VIEW, Uri.parse(address));
        ComponentName opener = opening.resolveActivity(context.getPackageManager());
        boolean isSelf = opener != null && opener.getPackageName().equals(context.getPackageName());
        if (isSelf) opening.setSelector(BROWSER); // else a link to the server's own pages would lead back in
        return start(context, opening);
    }

    static boolean openSettings(Context context) {
        Uri self = Uri.parse("package:" + context.getPackageName());
        return start(context, new Intent(Settings.ACTION_APPLICATION_DETAILS_SETTINGS, self));
    }

    private static boolean start(Context context, Intent intent) {
        try {
            context.startActivity(intent);
            return true;
        } catch (ActivityNotFoundException e) {
            return false;
        }
    }
}
